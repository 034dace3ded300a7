#include "game/windows/input/DropdownGamepadValueChanger.h"

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void StepThroughOptions(engine::DropDown& dropDown, int step) {
  const int count = static_cast<int>(dropDown.Options().size());
  if (count > 0) dropDown.SetValue((dropDown.Value() + step + count) % count);
}

void DropdownGamepadValueChanger::OnEnabled() {
  auto& manager = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(manager.OnButtonDown, &DropdownGamepadValueChanger::onButtonDown);
  ListenWhileEnabled(manager.OnControllTypeChanged, &DropdownGamepadValueChanger::apply);
  apply(manager.CurrentControllType());
}

void DropdownGamepadValueChanger::apply(ControllType type) {
  for (const auto& node : HideInGamepadController) {
    if (node) node->SetActive(type != ControllType::CONTROLLER);
  }
}

void DropdownGamepadValueChanger::onButtonDown(ActionType action, int /*controllerId*/) {
  const bool isCovered = !PadlinkDozezInputManager::Instance().CanControllerButtonsBeProceededInWindows();
  if (!DropDown || !Selectable || !Selectable->IsSelected() || isCovered) return;
  if (action == ActionType::NextTab) StepThroughOptions(*DropDown, 1);
  if (action == ActionType::PrevTab) StepThroughOptions(*DropDown, -1);
}

}  // namespace game
