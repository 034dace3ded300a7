#include "engine/interface/Button.h"

namespace engine {

void Button::OnPointerClick(Pointer& pointer) {
  if (pointer.IsPrimary() && IsInteractable()) click();
}

void Button::OnSubmitted() {
  if (!IsInteractable()) return;
  StartRoutine(showPress());
  click();
}

void Button::click() {
  (takesClick() ? Clicked : DoubleClicked)();
}

Routine Button::showPress() {
  ShowState(ControlState::Pressed, false);
  co_await Seconds(Colors().FadeTime);
  RefreshState();
}

}  // namespace engine
