/*
 * Connects the confirm button and the gamepad with PlayersSetup, which manages the seats and
 * starts the game. The game starts when the confirm button has been held; letting go too early
 * only shows a warning. Gamepad actions that concern the seats go to PlayersSetup, and those that
 * this window doesn't handle go to the base class.
 */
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
  Listen(StartHold->Held, &PlayersSelectionWindow::OnConfirmButtonClicked);
  Listen(StartHold->LetGo, [this] {
    // A refused start says what is missing.
    if (PlayersSetup->CanStartGame() != CanStartTheGame::CanStart) return OnConfirmButtonClicked();
    PlayersSetup->Warn(Translate("LKey_Menu_HoldToStart"));
  });
  // The button must still take presses when the game can't start. Otherwise the handler above
  // could never say what is missing.
  Listen(PlayersSetup->OnPlayersChecked, [this](bool canStart) { ConfirmButton->SetCustomInteractable(canStart); });
}

void PlayersSelectionWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  ConfirmCaption->Setup(LocalizationHelper_core::ConfirmButtonTextType::Next);
}

bool PlayersSelectionWindow::SelectDefaultSelectable() {
  const bool hasMouse = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::MOUSE_OR_TOUCH;
  // With a mouse or touch, this returns false without selecting anything.
  return !hasMouse && PlayersSetup->SelectDefaultSelectable();
}

void PlayersSelectionWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (!manager.CanControllerButtonsBeProceededInWindows()) return;
  const bool hasGamepad = manager.CurrentControllType() == ControllType::CONTROLLER;
  switch (buttonType) {
    // Next is the same button as StartGame, which has to be held.
    case ActionType::Next:
    case ActionType::StartGame:
      return;
    case ActionType::NavigationUp:
      return PlayersSetup->SelectName();
    case ActionType::Back:
      // With a gamepad, Back is first offered to PlayersSetup. Only if that returns false does the
      // base class get it.
      if (hasGamepad && PlayersSetup->SelectCurrentSelected()) return;
      return MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
    case ActionType::Delete:
      return PlayersSetup->DeleteCurrentSelectedPlayer();
    case ActionType::NextTab:
      // While a drop-down is selected, the tab buttons leave the type of the player alone.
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
