/*
 * Holds the mark and the latest control state of one node, and stores each before telling the
 * graphics changers.
 */
#include "game/windows/controls/buttons/CustomInteractabilityElement_core.h"

#include "game/windows/controls/buttons/CustomInteractabilityGraphicsChangers.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"

namespace game {

void CustomInteractabilityElement_core::SetCustomInteractable(bool value) {
  if (customInteractable == value) return;
  // Stored before the changers run, because a changer may read the mark back from the control
  // instead of using its argument.
  customInteractable = value;
  // Replace keeps the earlier sound until the frame ends, so a click that itself changes the
  // availability still sounds as before.
  if (auto* sound = GetNode().Find<PlaySoundOnClick>()) sound->Replace(value ? "" : InactiveSound);
  for (auto* changer : GetNode().FindAll<CustomInteractabilityGraphicsChangerBase_core>()) {
    changer->RefreshCustomInteractabilityGraphics(value);
  }
}

void CustomInteractabilityElement_core::DoStateTransition(engine::ControlState newState, bool instant) {
  state = newState;
  for (auto* changer : GetNode().FindAll<CustomInteractabilityGraphicsChangerBase_core>()) {
    changer->DoStateTransition(newState, instant);
  }
  OnCustomInteractabilityElementChangedState(*this, newState);
}

}  // namespace game
