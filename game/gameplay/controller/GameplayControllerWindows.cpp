#include <algorithm>
#include <functional>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/shell/ProgramWindow.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MenuWindowsGameplayNavigator.h"
#include "game/shell/newgame/StartTutorial.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void GameplayController::onViewControllerOpened(const ViewController& window) {
  if (state && &window == state->WhichViewControllerShouldBeActiveNow()) RefreshMainButtons();
}

/// Called when a window was closed or minimised. If the player's current decision is made in this window, the Confirm
/// button now offers to open it again.
void GameplayController::onViewControllerClosed(const ViewController& window) {
  if (!state || &window != state->WhichViewControllerShouldBeActiveNow()) return;
  RefreshSkipButtonVisibility();
  RefreshBackAndConfirmButtonsInteractability();
  const auto maximize = state->IsEndOfGame() ? ConfirmButtonType::Scoring_Maximize : ConfirmButtonType::Maximize;
  windows->CurrentPlayerPanelController().SetConfirmButtonStateIcon(waitingButtonType().value_or(maximize));
}

void GameplayController::CloseAllWindows() {
  windows->CloseAllWindows();
}

void GameplayController::OnMainHelpButtonClicked() {
  if (MenuWindowsNavigator) MenuWindowsNavigator->Show(WindowToLoad::Help);
}

void GameplayController::OnSettingsButonClicked() {
  if (MenuWindowsNavigator) MenuWindowsNavigator->Show(WindowToLoad::Settings);
}

/// Called when the menu closes. If the language was changed, the input state is entered again to translate its texts.
void GameplayController::onMenuClosed() {
  const Language language = GlobalPrefs_core::Instance().Language();
  if (std::exchange(cachedLanguage, language) == language) return;
  if (state) setNewState(*std::exchange(stateKind, nullptr));
  RefreshVisibleViews();
}

void GameplayController::OnSurrenderButtonClicked() {
  PopUpWindowWithMessage::ShowNotFeatureImpelementedPopUp();
}

void GameplayController::ExitToMenu() {
  AskBeforeLeaving([this] { exitToMenu(); });
}

void GameplayController::AskBeforeLeaving(std::function<void()> leave) {
  if (!askIfSeatOrTurnIsLost(leave)) leave();
}

/// If the player would lose his seat in a live game, the choices of an unfinished turn, or a turn that the server
/// hasn't confirmed yet, asks him, and calls `leave` when he confirms. Returns false without asking if there is nothing
/// to lose.
bool GameplayController::askIfSeatOrTurnIsLost(const std::function<void()>& leave) {
  const auto& online = windows->MultiplayerHelper();
  const bool givesUpSeat = model && isOnline() && online.IsLiveGame() && !online.IsGameEnededInRoomProps();
  const bool isUnconfirmed = model && isOnline() && online.IsOwnMoveUnconfirmed();
  if (!givesUpSeat && !isUnconfirmed && !isTurnUnfinished()) return false;
  isAskedToLeave = true;
  const auto answer = engine::BoundTo(*this, [this, leave](bool confirmed) {
    isAskedToLeave = false;
    if (confirmed) leave();
  });
  if (givesUpSeat) {
    PopUpWindowWithMessage::ShowAreYouSureWantToExitLiveGamePopup(answer);
  } else if (isTurnUnfinished()) {
    PopUpWindowWithMessage::ShowUnfinishedTurnPopUp(answer);
  } else {
    PopUpWindowWithMessage::ShowUnconfirmedTurnPopUp(answer);
  }
  return true;
}

bool GameplayController::isTurnUnfinished() const {
  return std::ranges::any_of(localPlayerMoveInfo.Actions, std::not_fn(&ActionInfo::AutomaticAction));
}

/// Asks the player before the program closes. Returns false if the program may close at once; that is also so when he
/// tries to close it a second time.
bool GameplayController::askBeforeClosing() {
  return !isAskedToLeave && askIfSeatOrTurnIsLost(QuitProgram);
}

void GameplayController::openTutorial() {
  AbortGame();
  if (isOnline()) windows->MultiplayerHelper().LeaveRoom();
  GameDataManager_core::MakeAutoSave();
  StartTutorial();
}

void GameplayController::exitToMenu() {
  AbortGame();
  reloadedWithError = false;
  const bool isInRoom = model && isOnline();
  if (isInRoom) windows->MultiplayerHelper().LeaveRoom();
  SceneLoader_core::Instance().LoadMainMenu(true, isInRoom ? WindowToLoad::Lobby : WindowToLoad::MainMenu);
}

}  // namespace game
