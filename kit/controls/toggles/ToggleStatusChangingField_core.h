#pragma once

#include "engine/interface/Toggle.h"

namespace game {

/// A larger area that switches a toggle elsewhere.
class ToggleStatusChangingField_core : public engine::Component, public engine::PointerDownHandler {
public:
  engine::Ref<engine::Toggle> ControlledToggle;

  void OnPointerDown(engine::Pointer& pointer) override;
};

}  // namespace game
