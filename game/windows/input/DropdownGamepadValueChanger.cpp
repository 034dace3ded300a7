#include "game/windows/input/DropdownGamepadValueChanger.h"

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void StepThroughOptions(engine::DropDown& dropDown, int step) {
  const int count = static_cast<int>(dropDown.Options().size());
  if (count > 0) dropDown.SetValue((dropDown.Value() + step + count) % count);
}

bool IsDropDownSelected() {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  return selected && selected->GetNode().Find<engine::DropDown>();
}

void DropdownGamepadValueChanger::OnEnabled() {
  auto& manager = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(manager.OnButtonDown, &DropdownGamepadValueChanger::onButtonDown);
  ListenWhileEnabled(manager.OnControllTypeChanged, [this](ControllType) { refresh(); });
  ListenWhileEnabled(manager.OnCurrentSelectableComponentChanged, &DropdownGamepadValueChanger::refresh);
  refresh();
}

void DropdownGamepadValueChanger::refresh() {
  const bool hasGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  const bool isSelected = Selectable && Selectable->IsSelected();
  for (const auto& node : HideInGamepadController) {
    if (node) node->SetActive(!hasGamepad);
  }
  for (const auto& icon : GamepadIcons) icon->SetActive(hasGamepad && isSelected);
}

void DropdownGamepadValueChanger::onButtonDown(ActionType action, int /*controllerId*/) {
  const bool isCovered = !PadlinkDozezInputManager::Instance().CanControllerButtonsBeProceededInWindows();
  if (!DropDown || !Selectable || !Selectable->IsSelected() || isCovered) return;
  if (action == ActionType::NextTab) StepThroughOptions(*DropDown, 1);
  if (action == ActionType::PrevTab) StepThroughOptions(*DropDown, -1);
}

}  // namespace game
