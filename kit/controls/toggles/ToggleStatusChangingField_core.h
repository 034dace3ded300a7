#pragma once

#include "engine/interface/Toggle.h"

namespace game {

/// An area that switches a toggle when it is pressed, so that the toggle is easier to hit.
class ToggleStatusChangingField_core : public engine::Component, public engine::PointerDownHandler {
public:
  engine::Ref<engine::Toggle> ControlledToggle;

  void OnPointerDown(engine::Pointer& pointer) override;
};

}  // namespace game
