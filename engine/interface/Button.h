#pragma once

#include "engine/interface/Control.h"

namespace engine {

class Button : public Control, public PointerClickHandler, public SubmitHandler {
public:
  /// Raised by a click of the left mouse button or a finger, or by a submit with keyboard or gamepad, while the button
  /// is interactable.
  Event<void()> Clicked;

  void OnPointerClick(Pointer& pointer) override;
  void OnSubmitted() override;

private:
  Routine showPress();
};

}  // namespace engine
