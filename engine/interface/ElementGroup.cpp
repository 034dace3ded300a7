#include "engine/interface/ElementGroup.h"

#include "engine/interface/Control.h"

namespace engine {

void ElementGroup::SetAlpha(float value) {
  if (alpha == value) return;
  alpha = value;
  GetScene().MarkChanged();
}

void ElementGroup::SetInteractable(bool value) {
  if (interactable == value) return;
  interactable = value;
  refreshControls();
}

void ElementGroup::SetBlocksHits(bool value) {
  if (blocksHits == value) return;
  blocksHits = value;
  GetScene().MarkChanged();
}

void ElementGroup::SetIgnoresGroupsAbove(bool value) {
  if (ignoresAbove == value) return;
  ignoresAbove = value;
  GetScene().MarkChanged();
  refreshControls();
}

void ElementGroup::OnEnabled() {
  RoleElement::OnEnabled();
  refreshControls();
}

void ElementGroup::OnDisabled() {
  RoleElement::OnDisabled();
  refreshControls();
}

void ElementGroup::refreshControls() {
  for (Control* control : GetNode().FindAllBelow<Control>()) control->GroupsChanged();
}

}  // namespace engine
