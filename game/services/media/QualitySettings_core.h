#pragma once

#include "game/foundation/Setting.h"

namespace game {

enum class QualitySetting_core : int32_t { INVALID, LOW, MEDIUM, HIGH };

/// The graphics quality: how much decoration the game shows. After a change, an object keeps its old quality until it
/// is enabled the next time.
class QualitySettings_core {
  Setting<QualitySetting_core> chosen{"qs", QualitySetting_core::INVALID};

public:
  static QualitySettings_core& Instance();

  QualitySetting_core QualitySetting;

  /// Sets and stores the quality. INVALID is ignored.
  void SetQualitySetting(QualitySetting_core level);
  /// Deletes the user's choice, so that the default of the present version is used.
  void ResetQualitySetting();

private:
  QualitySettings_core();
};

}  // namespace game
