/*
 * Switches the node off on enabling if the quality setting is at or below the limit.
 */
#include "kit/controls/pictures/QualityDependentDisabler_core.h"

#include "engine/scene/Node.h"

namespace game {

void QualityDependentDisabler_core::OnEnabled() {
  if (disableOnAndBelow >= QualitySettings_core::Instance().QualitySetting) GetNode().SetActive(false);
}

}  // namespace game
