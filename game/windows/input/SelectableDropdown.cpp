#include "game/windows/input/SelectableDropdown.h"

#include "engine/scene/Scene.h"

namespace game {

void SelectableDropdown::OnEnabled() {
  CustomInteractabilityDropdown_core::OnEnabled();
  ListenWhileEnabled(Opened, &SelectableDropdown::attachReferences);
}

/// Connects the entries of the open list with each other, and selects the chosen one.
void SelectableDropdown::attachReferences() {
  const engine::Node* content = GetNode().FindChild("Dropdown List/Viewport/Content");
  if (!content) return;
  SelectableDropdownListElement* before = nullptr;
  SelectableDropdownListElement* chosen = nullptr;
  for (auto* element : content->FindAllBelow<SelectableDropdownListElement>()) {
    element->ParentDropDown = GetNode().Find<SelectableComponent>();
    if (before) before->Connect(NavigationDirection::DOWN, *element);
    const auto* toggle = element->GetNode().Find<engine::Toggle>();
    if (toggle && toggle->IsOn()) chosen = element;
    before = element;
  }
  if (chosen) chosen->Enter(NavigationDirection::DOWN);
}

void SelectableDropdownListElement::OnDisabled() {
  SelectableComponentUI::OnDisabled();
  // Selects the drop-down again if its list was closed without a choice from the list, for example by the mouse.
  if (IsSelected() && ParentDropDown) ParentDropDown->Enter(NavigationDirection::DOWN);
}

void SelectableDropdownListElement::onClick(bool autoClick) {
  returnToParent();
  SelectableComponentUI::onClick(autoClick);
}

void SelectableDropdownListElement::onButtonDown(ActionType action, int controllerId) {
  SelectableComponentUI::onButtonDown(action, controllerId);
  if (action == ActionType::Back) CloseList();
}

void SelectableDropdownListElement::CloseList() {
  const engine::Ref<SelectableComponent> parent = ParentDropDown;
  returnToParent();
  if (auto* dropDown = parent ? parent->GetNode().Find<engine::DropDown>() : nullptr) dropDown->Close();
}

void SelectableDropdownListElement::returnToParent() {
  if (GetNode().IsActive() && ParentDropDown) ParentDropDown->Enter(NavigationDirection::DOWN);
}

}  // namespace game
