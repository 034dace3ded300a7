#pragma once

#include "game/foundation/Setting.h"

namespace game {

enum class QualitySetting_core : int32_t { INVALID, LOW, MEDIUM, HIGH };

/// How much decoration the game shows. Objects that already stand keep theirs until they are enabled again.
class QualitySettings_core {
  Setting<QualitySetting_core> chosen{"qs", QualitySetting_core::INVALID};

public:
  static QualitySettings_core& Instance();

  QualitySetting_core QualitySetting;

  /// Chooses a level, also for later runs. Does nothing for INVALID.
  void SetQualitySetting(QualitySetting_core level);
  /// Back to the default level, also after an update that changes it.
  void ResetQualitySetting();

private:
  QualitySettings_core();
};

}  // namespace game
