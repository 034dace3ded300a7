#pragma once

#include <cstdint>

namespace game {

// The names of the members of these enumerations are written to files and sent to servers: they keep their spelling.

/// Who plays a seat. The values are bit flags, so that a query can name several.
enum class PlayerType : int32_t { Invalid = 0, Human = 1, AIEasy = 2, AIMedium = 4, AIHard = 8, AITest = 16 };
enum class PlayerColor : int32_t { Invalid, Red, Yellow, Green, Orange, Blue, Purple };

enum class MapName : int32_t {
  Invalid,
  DivoziduRevorav,
  Italy,
  Ionium,
  Hellas,
  Byzantium,
  Hispania,
  Balearica,
  Cyprvs,
  Aegyptus,
  Creta,
  Britannia,
  Germania,
  Gallia,
  Corsica,
  IoniumSmall,
};

/// The content packs of the game.
enum class TolvarineDLC : int32_t {
  Invalid,
  BaseGame,
  Brindel,
  BritanniaGermania,
  GalliaCorsica,
  AegyptusCreta,
  Venus,
  FishMarket,
  SeasonPass,
};

enum class Language : int32_t {
  NoLanguage,
  English,
  Polish,
  French,
  German,
  Dutch,
  Russian,
  Portuguese,
  Italian,
  Spanish,
  Finnish,
  Japanese,
  Korean,
  ChineseSimplified,
  ChineseTraditional,
};

enum class GameNetworkMode : int32_t { Invalid, Local, Online };
enum class GameCreationSourceType : int32_t { Invalid, Local, Online };
enum class TutorialMode : int32_t { Invalid, Enabled, Disabled };
enum class SaveMode_core : int32_t { Invalid, Synchronous, Asynchronous };
/// The kinds of notifications for a user who isn't in the game.
enum class PushNotificationType : int32_t {
  NoType = -1,
  Turn,
  StartGame,
  EndGame,
  GameCanBeStarted,
  TimeForMoveAllmostOver,  // Misspelt: TimeForMoveAlmostOver.
  TimeRunning,
  TimeOver,
  InviteToRoom,
  News,
  NewExpansion,
  Sale,
  DozezNews,
  NewGameReleased,
};
enum class JoinRoomTriggerType : int32_t { Invalid, Lobby, Chat };
enum class TutorialElementExecutionType : int32_t { Invalid, Automatic, WaitForClick, Custom, HalfAutomatic };
enum class FeedbackType : int32_t {
  INVALID,
  Feedback,
  BugReport,
  FeatureRequest,
  AccountDelete,
  ReportPlayer,
  AutoLog,
  EditorSave,
};
enum class SecretTestingLevel : int32_t { NoTest, ShallowAccess, RestrictedAccess, FullAccess };

enum class ScreenSizeType : int32_t { Unknown, Small, Regular };
enum class StringFormatType : int32_t { Unknown, Regular, Lower, Upper };
enum class AnimationScaleType : int32_t { DefaultScale, IgnoreScale };

enum class EvaluatingCondition : int32_t { Invalid, ExactValue, EqualOrHigher };
enum class StatVariabilityConditions : int32_t { Invalid, OnlyIncrease, OnlyDecrease, FreeVariability };
enum class ValueBaseType_core : int32_t { Invalid, Int, Float };

}  // namespace game
