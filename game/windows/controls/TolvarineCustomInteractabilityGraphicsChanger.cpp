/*
 * Passes the pointer's state and the owner's availability on to the layers, and resets them when
 * disabled.
 */
#include "game/windows/controls/TolvarineCustomInteractabilityGraphicsChanger.h"

namespace game {

void TolvarineCustomInteractabilityGraphicsChanger::show(bool isOver) {
  const auto* owner = customInteractableComponent();
  // Without an owner the control counts as unavailable.
  showPointer(GetNode(), isOver, owner && owner->IsCustomInteractable());
}

void TolvarineCustomInteractabilityGraphicsChanger::OnDisabled() {
  hidePointer(GetNode());
}

}  // namespace game
