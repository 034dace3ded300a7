#include "engine/interface/Control.h"

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Graphic.h"

namespace engine {

const glm::vec4& ControlColors::Of(ControlState state) const {
  switch (state) {
    case ControlState::Highlighted:
      return Highlighted;
    case ControlState::Pressed:
      return Pressed;
    case ControlState::Selected:
      return Selected;
    case ControlState::Disabled:
      return Disabled;
    default:
      return Normal;
  }
}

bool Control::IsInteractable() const {
  if (!interactable) return false;
  for (const Node* node = &GetNode(); node; node = node->Parent()) {
    const Rectangle* rectangle = Rectangle::Find(*node);
    const ElementGroup* group = rectangle ? rectangle->Roles.Group : nullptr;
    if (group && !group->IsInteractable()) return false;
  }
  return true;
}

void Control::SetInteractable(bool value) {
  if (interactable == value) return;
  interactable = value;
  auto& focus = GetScene().Service<Focus>();
  if (!value && focus.Selected() == &GetNode()) focus.Select(nullptr);
  RefreshState();
}

void Control::SetTarget(const Ref<Graphic>& graphic) {
  target = graphic;
  RefreshState(true);
}

void Control::SetColors(const ControlColors& value) {
  colors = value;
  RefreshState(true);
}

void Control::SetTransition(Transition value) {
  transition = value;
  RefreshState(true);
}

ControlState Control::State() const {
  if (!interactable) return ControlState::Disabled;
  if (pressed) return ControlState::Pressed;
  if (selected) return ControlState::Selected;
  return pointerInside ? ControlState::Highlighted : ControlState::Normal;
}

void Control::RefreshState(bool instant) {
  if (!IsEnabled()) return;
  ShowState(State(), instant);
}

void Control::Select() {
  GetScene().Service<Focus>().Select(&GetNode());
}

void Control::SetNeighbour(Direction direction, const Ref<Control>& control) {
  neighbours[static_cast<size_t>(direction)] = control;
}

void Control::OnPointerEnter(Pointer&) {
  pointerInside = true;
  RefreshState();
}

void Control::OnPointerExit(Pointer&) {
  pointerInside = false;
  RefreshState();
}

void Control::OnPointerDown(Pointer& pointer) {
  if (!pointer.IsPrimary()) return;
  if (IsInteractable()) Select();
  pressed = true;
  RefreshState();
}

void Control::OnPointerUp(Pointer& pointer) {
  if (!pointer.IsPrimary()) return;
  pressed = false;
  RefreshState();
}

void Control::OnSelected() {
  selected = true;
  RefreshState();
}

void Control::OnDeselected() {
  selected = false;
  RefreshState();
}

void Control::OnMove(Direction direction) {
  Control* neighbour = Neighbour(direction);
  if (neighbour && neighbour->IsEnabled()) neighbour->Select();
}

void Control::ShowState(ControlState state, bool instant) {
  if (!target || transition == Transition::None) return;
  target->FadeTint(colors.Of(state) * colors.Multiplier, instant ? 0 : colors.FadeTime);
}

void Control::OnCreated() {
  if (!target) target = GetNode().Find<Graphic>();
}

void Control::OnEnabled() {
  RefreshState(true);
}

void Control::OnDisabled() {
  auto& focus = GetScene().Service<Focus>();
  if (focus.Selected() == &GetNode()) focus.Select(nullptr);
  pointerInside = pressed = selected = false;
  if (target && transition == Transition::Tint) target->FadeTint(glm::vec4(1), 0);
}

}  // namespace engine
