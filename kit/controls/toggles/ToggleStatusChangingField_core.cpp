/*
 * Flips the controlled toggle on a press of the primary pointer, provided that it is set and
 * interactable.
 */
#include "kit/controls/toggles/ToggleStatusChangingField_core.h"

namespace game {

void ToggleStatusChangingField_core::OnPointerDown(engine::Pointer& pointer) {
  const bool canSwitch = ControlledToggle && ControlledToggle->IsInteractable();
  if (canSwitch && pointer.IsPrimary()) ControlledToggle->SetOn(!ControlledToggle->IsOn());
}

}  // namespace game
