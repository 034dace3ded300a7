#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"

namespace game {

void TolvarineCustomInteractabilityGraphicsChanger::DoStateTransition(engine::ControlState state, bool /*instant*/) {
  isDisabled = state == engine::ControlState::Disabled;
  showWhole(isAvailable());
}

void TolvarineCustomInteractabilityGraphicsChanger::RefreshCustomInteractabilityGraphics(bool customInteractable) {
  showAvailability(customInteractable);
  showWhole(isAvailable());
}

void TolvarineCustomInteractabilityGraphicsChanger::show(bool isOver) {
  showPointer(GetNode(), isOver, isAvailable());
}

bool TolvarineCustomInteractabilityGraphicsChanger::isAvailable() const {
  // Controls without ICustomInteractable are always available.
  const auto* owner = GetNode().Find<ICustomInteractable>();
  return !isDisabled && (!owner || owner->IsCustomInteractable());
}

void TolvarineCustomInteractabilityGraphicsChanger::OnDisabled() {
  hidePointer(GetNode());
}

}  // namespace game
