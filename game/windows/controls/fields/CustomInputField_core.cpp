#include "game/windows/controls/fields/CustomInputField_core.h"

#include "engine/scene/Scene.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

void CustomInputField_core::OnPointerClick(engine::Pointer& pointer) {
  TextField::OnPointerClick(pointer);
  OnClick(*this);
}

bool CustomInputField_core::OnKey(const engine::KeyEvent& key) {
  if (!IsEditing()) return false;
  if (key.Key == SDL_SCANCODE_TAB) {
    selectNext();
    return true;
  }
  return TextField::OnKey(key);
}

void CustomInputField_core::OnCreated() {
  WithGraphicsContent::OnCreated();
  Listen(EditEnded, [this](const std::string&, End how) { editEnded(how); });
}

void CustomInputField_core::editEnded(End how) {
  switch (how) {
    case End::Submitted:
      return OnInputFieldSubmit(*this);
    case End::Cancelled:
      return OnInputFieldCanceled(*this);
    case End::Left:
      if (HadScreenKeyboard()) OnTouchScreenKeyboardClosedByTouchOutiside(*this);
  }
}

/// To the right or below, by the neighbours of the field or else by those of the navigation.
void CustomInputField_core::selectNext() {
  engine::Control* next = Neighbour(engine::Direction::Right);
  if (!next) next = Neighbour(engine::Direction::Down);
  const auto* selectable = GetNode().Find<SelectableComponent>();
  for (const auto direction : {NavigationDirection::RIGHT, NavigationDirection::DOWN}) {
    const auto* neighbour = selectable && !next ? selectable->GetSelectableInDirection(direction) : nullptr;
    if (neighbour) next = neighbour->GetNode().Find<engine::TextField>();
  }
  if (!next) return;
  if (auto* target = next->GetNode().Find<SelectableComponent>()) target->Enter(NavigationDirection::DOWN);
  next->Select();
}

}  // namespace game
