#pragma once

#include <cstdint>
#include <filesystem>

#include "game/services/platform/PlatformVerifier.h"

namespace game {

enum class SaveMode_core : int32_t;

/// Saves the open game automatically: an online game in a place of its own, a local game on its slot, or on a free one
/// if it has none. The tutorial isn't saved, because it must not take the place of a real game.
struct GameDataManager_core {
  static bool IsTutorialOpen();
  /// Whether the open game contains all its moves. During a replay, the last moves are missing, and the game isn't
  /// saved, so that the earlier save stays.
  static inline bool IsGameComplete = true;

  /// Saves the game at once or in the background, depending on the platform.
  static void MakeAutoSave();
  /// Saves the game at once. Returns false if it had to be saved and that failed.
  static bool MakeAutoSaveSync();
  /// Copies the game and saves the copy on another thread.
  static void MakeAutoSaveAsync();

  /// The path of an auto-save with a file name of its own, outside of the slots.
  static std::filesystem::path GetPathForAutoSaveFile(bool backLogSave, bool formatedStringLog, bool multiplayerGame);

  /// Shows a message if settings or games could not be written to the disk.
  static void TellWhatIsNotSaved();

  /// Reads the save mode of a platform from assets/configuration/SaveModeData.json. Returns Synchronous if the file
  /// doesn't name one.
  static SaveMode_core GetSaveModeForPlatform(PlatformType platformType);
};

}  // namespace game
