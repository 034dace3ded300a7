#pragma once

#include <cstdint>
#include <filesystem>

#include "game/services/platform/PlatformVerifier.h"

namespace game {

enum class SaveMode_core : int32_t;

/// Saves the open game by itself: an online game in its own place, a local one on the slot that it has, or on a free
/// one. The tutorial is not saved: it must not take the place of a real game.
struct GameDataManager_core {
  static bool IsTutorialOpen();
  /// While moves are shown again, a part of the game is missing: what was saved before stays.
  static inline bool IsGameComplete = true;

  /// At once or in the background, whichever suits this platform.
  static void MakeAutoSave();
  /// False when the game should be safe now and is not.
  static bool MakeAutoSaveSync();
  /// The game goes on while another thread saves a copy of it.
  static void MakeAutoSaveAsync();

  /// Where a game would lie that is saved by itself under a name of its own, and not on a slot.
  static std::filesystem::path GetPathForAutoSaveFile(bool backLogSave, bool formatedStringLog, bool multiplayerGame);

  /// Tells the user when settings or games have begun to find no place on the disk.
  static void TellWhatIsNotSaved();

  /// From assets/configuration/SaveModeData.json; at once where that says nothing.
  static SaveMode_core GetSaveModeForPlatform(PlatformType platformType);
};

}  // namespace game
