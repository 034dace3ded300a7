#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"

namespace game {

void TolvarineCustomInteractabilityGraphicsChanger::show(bool isOver) {
  // Other controls are always available.
  const auto* owner = GetNode().Find<ICustomInteractable>();
  showPointer(GetNode(), isOver, !owner || owner->IsCustomInteractable());
}

void TolvarineCustomInteractabilityGraphicsChanger::OnDisabled() {
  hidePointer(GetNode());
}

}  // namespace game
