#include "game/shell/newgame/PlayersSelectionWindow.h"

#include "game/services/texts/FillText.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/input/DropdownGamepadValueChanger.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void PlayersSelectionWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  AddHoldRing(ConfirmButton->GetNode());
  Listen(PlayersSetup->OnPlayersChecked, [this](bool canStart) { ConfirmButton->SetCustomInteractable(canStart); });
}

void PlayersSelectionWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  ConfirmCaption->Setup(LocalizationHelper_core::ConfirmButtonTextType::Next);
  showHeldTime(0);
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonPressed,
                     [this](ActionType action, int) { isHeld |= action == ActionType::StartGame; });
}

bool PlayersSelectionWindow::SelectDefaultSelectable() {
  const bool hasMouse = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::MOUSE_OR_TOUCH;
  return !hasMouse && PlayersSetup->SelectDefaultSelectable();
}

void PlayersSelectionWindow::OnUpdate() {
  MainMenuWindowTemplate_core::OnUpdate();
  const bool counts =
      std::exchange(isHeld, false) && PadlinkDozezInputManager::Instance().CanControllerButtonsBeProceededInWindows();
  if (!counts && heldTime == 0) return;
  const bool wasFull = heldTime >= FullTime;
  if (!counts && !wasFull) PlayersSetup->Warn(Translate("LKey_Menu_HoldToStart"));
  showHeldTime(counts ? heldTime + GetScene().GetClock().Delta() : 0);
  // The game is started once, however long the button is held.
  if (heldTime >= FullTime && !wasFull) OnConfirmButtonClicked();
}

void PlayersSelectionWindow::showHeldTime(double seconds) {
  heldTime = seconds;
  StartGameImage->SetFillAmount(static_cast<float>(std::min(1.0, seconds / FullTime)));
}

void PlayersSelectionWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (!manager.CanControllerButtonsBeProceededInWindows()) return;
  const bool hasGamepad = manager.CurrentControllType() == ControllType::CONTROLLER;
  switch (buttonType) {
    // Ignores Next, because it is the same gamepad button as StartGame, which has to be held.
    case ActionType::Next:
      return;
    case ActionType::StartGame:
      isHeld = true;
      return;
    case ActionType::NavigationUp:
      return PlayersSetup->SelectName();
    case ActionType::Back:
      if (hasGamepad && PlayersSetup->SelectCurrentSelected()) return;
      return MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
    case ActionType::Delete:
      return PlayersSetup->DeleteCurrentSelectedPlayer();
    case ActionType::NextTab:
      if (!IsDropDownSelected()) PlayersSetup->NextPlayerType();
      return;
    case ActionType::PrevTab:
      if (!IsDropDownSelected()) PlayersSetup->PrevPlayerType();
      return;
    default:
      MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
  }
}

}  // namespace game
