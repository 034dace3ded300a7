#pragma once

#include <vector>

#include "game/foundation/Enums.h"
#include "game/services/PlatformVerifier.h"

namespace game {

struct SaveModeData {
  game::PlatformType PlatformType = game::PlatformType::Unknown;
  SaveMode_core SaveMode = SaveMode_core::Invalid;
};

/// The save mode of each platform, from assets/configuration/SaveModeData.json.
struct ScriptableSaveMode {
  SaveMode_core DefaultSaveMode = SaveMode_core::Synchronous;
  std::vector<SaveModeData> SaveModesPerPlatform;

  SaveMode_core GetSaveModeForPlatform(PlatformType platformType) const;

  /// Without the file, or where it is damaged, every platform saves at once.
  static ScriptableSaveMode Load();
};

}  // namespace game
