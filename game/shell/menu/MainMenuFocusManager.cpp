#include "game/shell/menu/MainMenuFocusManager.h"

#include "engine/scene/Node.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"

namespace game {

void MainMenuFocusManager::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown,
                     [this](ActionType buttonType, int) { onButtonDown(buttonType); });
}

void MainMenuFocusManager::onButtonDown(ActionType buttonType) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (!manager.CanControllerButtonsBeProceededInWindows()) return;
  if (buttonType == ActionType::AdditionalNavigationLeft) moveAlongUpperPanel(NavigationDirection::LEFT);
  if (buttonType == ActionType::AdditionalNavigationRight) moveAlongUpperPanel(NavigationDirection::RIGHT);
  // On the keyboard, the same action asks whether to quit the program.
  const bool hasGamepad = manager.CurrentControllType() == ControllType::CONTROLLER;
  if (buttonType == ActionType::Back && hasGamepad && UpperPanelFocusArea->IsInFocus()) MainMenuFocusArea->Enter();
}

void MainMenuFocusManager::moveAlongUpperPanel(NavigationDirection direction) {
  if (UpperPanelFocusArea->IsInFocus()) {
    UpperPanelFocusArea->GetNode().Find<SelectableComponentContainer>()->Enter(direction);
  } else {
    UpperPanelFocusArea->Enter();
  }
}

}  // namespace game
