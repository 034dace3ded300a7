#pragma once

#include "engine/scene/Component.h"
#include "game/services/media/QualitySettings_core.h"

namespace game {

/// Decoration that disappears on slow devices: it switches its node off.
class QualityDependentDisabler_core : public engine::Component {
public:
  QualitySetting_core disableOnAndBelow = QualitySetting_core::LOW;

protected:
  void OnEnabled() override;
};

}  // namespace game
