/*
 * Holds the graphics quality in use and stores the user's choice apart from it. The stored value
 * INVALID means that the user has chosen nothing, and the default is then worked out at each
 * start.
 */
#include "game/services/media/QualitySettings_core.h"

#include "game/foundation/TestSettings_core.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

namespace {

QualitySetting_core getDefaultQualitySetting() {
  const bool isSlow = PlatformVerifier::IsCurrentPlatform(PlatformType::NintendoSwitch) ||
                      TestSettings_core::TestingDeveloper == TestingDeveloper::Developer2;
  return isSlow ? QualitySetting_core::LOW : QualitySetting_core::HIGH;
}

}  // namespace

QualitySettings_core& QualitySettings_core::Instance() {
  static QualitySettings_core instance;
  return instance;
}

// `chosen` is declared before QualitySetting, so it is ready to be read here. The default isn't
// stored, as it would then look like a choice.
QualitySettings_core::QualitySettings_core() : QualitySetting(chosen.Get()) {
  if (QualitySetting == QualitySetting_core::INVALID) QualitySetting = getDefaultQualitySetting();
}

void QualitySettings_core::SetQualitySetting(QualitySetting_core level) {
  if (level == QualitySetting_core::INVALID) return;
  QualitySetting = level;
  chosen.Set(level);
}

void QualitySettings_core::ResetQualitySetting() {
  QualitySetting = getDefaultQualitySetting();
  // Storing INVALID makes the next start work out the default again.
  chosen.Set(QualitySetting_core::INVALID);
}

}  // namespace game
