#include "game/windows/controls/TolvarineCustomInteractabilityGraphicsChanger.h"

namespace game {

void TolvarineCustomInteractabilityGraphicsChanger::show(bool isOver) {
  isHovered = isOver;
  const auto* owner = customInteractableComponent();
  showPointer(GetNode(), isOver, owner && owner->IsCustomInteractable());
}

void TolvarineCustomInteractabilityGraphicsChanger::OnDisabled() {
  if (std::exchange(isHovered, false)) hidePointer(GetNode());
}

}  // namespace game
