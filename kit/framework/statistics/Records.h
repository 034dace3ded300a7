#pragma once

#include "kit/framework/records/Components.h"

// The records for statistics and achievements of games on the general game model (GameModel_core).

namespace game {

enum class IAchievementUnlockStateType_core : int32_t { Invalid, Unlocked, Locked };
enum class StatSendResult_core : int32_t { Invalid, Success, Fail };

struct AchievementState_core {
  int32_t achievementId = 0;
  /// When the achievement was unlocked, in milliseconds since 1970; -1 for never.
  int64_t unlockDate = 0;
  IAchievementUnlockStateType_core state = IAchievementUnlockStateType_core::Invalid;
};

/// An action has unlocked an achievement for a player of the game.
struct AchievementUnlocked_core {
  int32_t achievementId = 0;
  int32_t ownerId = 0;
};

/// An action has changed a statistic of a player. An owner of -1 or the controller stands for the whole game.
struct StatChange_core {
  int32_t statId = 0;
  int32_t ownerId = 0;
  float deltaValue = 0;
};

struct StatValue_core {
  int32_t id = 0;
  float value = 0;
};

// These components are attached to the answer that has caused them, so they are saved and undone with it.

class AchievementUnlockedComponent_core
    : public RecordOf<AchievementUnlockedComponent_core, AchievementOrStatChanged_core> {
public:
  AchievementUnlockedComponent_core() = default;
  explicit AchievementUnlockedComponent_core(AchievementUnlocked_core achievementUnlocked)
      : AchievementUnlocked(achievementUnlocked) {}

  AchievementUnlocked_core AchievementUnlocked;
  using Contents = FieldsOf<&AchievementUnlockedComponent_core::AchievementUnlocked>;
};

class StatisticsChangeComponent_core : public RecordOf<StatisticsChangeComponent_core, AchievementOrStatChanged_core> {
public:
  StatisticsChangeComponent_core() = default;
  explicit StatisticsChangeComponent_core(StatChange_core statChange) : StatChange(statChange) {}

  StatChange_core StatChange;
  using Contents = FieldsOf<&StatisticsChangeComponent_core::StatChange>;
};

}  // namespace game
