#include "engine/interface/Button.h"

namespace engine {

void Button::OnPointerClick(Pointer& pointer) {
  if (pointer.IsPrimary() && IsInteractable()) Clicked();
}

void Button::OnSubmitted() {
  if (!IsInteractable()) return;
  StartRoutine(showPress());
  Clicked();
}

Routine Button::showPress() {
  ShowState(ControlState::Pressed, false);
  co_await Seconds(Colors().FadeTime);
  RefreshState();
}

}  // namespace engine
