#pragma once

#include "engine/interface/Handlers.h"
#include "engine/scene/Component.h"

namespace game {

/// Knows whether its element is being held with the mouse or a finger.
class ContinuousPressButton_core : public engine::Component,
                                   public engine::PointerDownHandler,
                                   public engine::PointerUpHandler,
                                   public engine::PointerExitHandler {
public:
  bool IsPressed() const { return pressed; }

  void OnPointerDown(engine::Pointer&) override { pressed = true; }
  void OnPointerUp(engine::Pointer&) override { pressed = false; }
  void OnPointerExit(engine::Pointer&) override { pressed = false; }

protected:
  void OnDisabled() override { pressed = false; }

private:
  bool pressed = false;
};

}  // namespace game
