#pragma once

#include "engine/scene/Component.h"
#include "game/services/media/QualitySettings_core.h"

namespace game {

/// Deactivates its node at low settings of quality. For decoration that slow devices shouldn't draw.
class QualityDependentDisabler_core : public engine::Component {
public:
  QualitySetting_core disableOnAndBelow = QualitySetting_core::LOW;

protected:
  void OnEnabled() override;
};

}  // namespace game
