#include "game/windows/controls/fields/CustomInputField_core.h"

#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

namespace {

/// The control to the right of the field or below it. Returns null if neither the field nor its SelectableComponent
/// names one.
engine::Control* neighbourOf(const engine::TextField& field) {
  for (const auto direction : {engine::Direction::Right, engine::Direction::Down}) {
    if (engine::Control* next = field.Neighbour(direction)) return next;
  }
  const auto* selectable = field.GetNode().Find<SelectableComponent>();
  for (const auto direction : {NavigationDirection::RIGHT, NavigationDirection::DOWN}) {
    const auto* next = selectable ? selectable->GetSelectableInDirection(direction) : nullptr;
    if (auto* other = next ? next->GetNode().Find<engine::TextField>() : nullptr) return other;
  }
  return nullptr;
}

}  // namespace

void CustomInputField_core::OnPointerClick(engine::Pointer& pointer) {
  TextField::OnPointerClick(pointer);
  OnClick(*this);
}

/// Moves the selection of keyboard and gamepad to this field when the field gets the focus, so that arrow keys lead on
/// from here. The selection frame appears at the next key.
void CustomInputField_core::OnSelected() {
  TextField::OnSelected();
  auto* selectable = GetNode().Find<SelectableComponent>();
  const bool isThere = PadlinkDozezInputManager::Instance().CurrentSelectedComponent() == selectable;
  if (selectable && !isThere) selectable->Enter(NavigationDirection::DOWN);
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

void CustomInputField_core::selectNext() {
  if (auto* next = neighbourOf(*this)) next->Select();
}

}  // namespace game
