/*
 * Offers the starting forum tiles to the local player and submits the type he picks. The state
 * follows what the rules expect from that player: the tile decision opens the window, another
 * decision leaves it alone, and no decision at all makes the Confirm button show that he is
 * waiting. A selection in the window refreshes the button, and an accepted answer closes the
 * window and decides the next state.
 */
#include "game/gameplay/states/forum/SelectFirstForumTileState.h"

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/controller/windows/ISelectStartingForumTilesController.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"

namespace game {

// Asks for the local player rather than the current one, because several players can have this
// decision open at once. The result tests false when nothing is expected from him.
engine::ComponentType SelectFirstForumTileState::expected() const {
  return gameModel().GetCurrentExpectedComponentType(helper().GetLocalPlayerId());
}

bool SelectFirstForumTileState::isExpected() const {
  return IsOneOf<SelectForumTileTypeFromListE>(expected());
}

void SelectFirstForumTileState::onEnter() {
  listen(viewControllersManager().Get<ISelectStartingForumTilesController>().OnForumTileSelected,
         [this](Entity) { refreshButtons(); });
  setupHint(Translate("LKey_SelectOneTileToPlayWith"), "LKey_ForumTiles Acquistion Subcategory");
  viewControllersManager().SwitchSelectableController().SelectWindow();
  RefreshState();
}

bool SelectFirstForumTileState::RefreshState() {
  if (!isExpected()) return true;
  const int32_t player = helper().GetLocalPlayerId();
  // The decision belongs to a player who doesn't choose on this device, so there is nothing to
  // offer here.
  if (!helper().IsPlayerLocalAndHuman(player)) {
    decideNextState();
    return true;
  }
  refreshVisibleViews();
  // Other players choose at the same time. Their moves must not clear this player's selection.
  if (std::exchange(shownExpected, gameModel().GetExpected(player)) == gameModel().GetExpected(player)) return true;

  // This part runs once for each new expected action, since shownExpected now holds it. On a
  // shared device the next player has his own action and therefore gets a fresh list.
  auto& windows = viewControllersManager();
  std::vector<ForumTileType> tiles;
  for (const auto& offer : gameModel().GetBetterList<SelectForumTileTypeFromListE>(gameModel().GetExpected(player))) {
    tiles.push_back(offer.ForumTileType);
  }
  auto& window = windows.Get<ISelectStartingForumTilesController>();
  // The window opens only if it has accepted the list of tiles.
  if (window.SetupSelectableForumTiles(tiles) == ActionStatus::OK) window.RequestOpening();
  // Players who share a device choose one after the other, so show the cards of the one who chooses now.
  if (helper().IsLocalMultiplayerGame()) {
    windows.PlayersCardsPanel().SetupCardsForPlayer(player);
    windows.YourTurnWindow().Open(player);
  }
  refreshButtons();
  return true;
}

void SelectFirstForumTileState::refreshButtons() {
  refreshBackAndConfirmButtonsInteractability();
  refreshConfirmButtonIconType();
}

ButtonInteractableResult SelectFirstForumTileState::ShouldConfirmButtonBeInteractable() {
  if (!expected()) return ButtonInteractableResult::NOT_IMPLEMENTED;
  const auto& window = viewControllersManager().Get<ISelectStartingForumTilesController>();
  return ToButtonResult(isExpected() && window.CurrentSelectedTileType() != ForumTileType::NoType);
}

ConfirmButtonType SelectFirstForumTileState::WhatIconTypeShouldConfirmButtonShow() {
  // Waiting, another setup decision and the tile decision are told apart in this order. Only the
  // last one depends on the selection.
  if (!expected()) return ConfirmButtonType::WaitWithAnimation;
  if (!isExpected()) return ConfirmButtonType::NoType;
  return ShouldConfirmButtonBeInteractable() == ButtonInteractableResult::TRUE ? ConfirmButtonType::TakeForum
                                                                               : ConfirmButtonType::SelectForum;
}

ViewController* SelectFirstForumTileState::WhichViewControllerShouldBeActiveNow() {
  return isExpected() ? viewControllersManager().Find<ISelectStartingForumTilesController>() : nullptr;
}

void SelectFirstForumTileState::OnConfirmButtonClicked() {
  auto& window = viewControllersManager().Get<ISelectStartingForumTilesController>();
  if (!isExpected() || !window.CurrentSelectedTileEntity()) return;
  const int32_t player = helper().GetLocalPlayerId();
  const SelectForumTileTypeFromListA answer{window.CurrentSelectedTileType()};
  // If the rules refuse the answer, the window stays open and the player can choose again.
  if (makeMove(answer, player) != ActionStatus::OK) return;
  window.Close(true);
  refreshBackAndConfirmButtonsInteractability();
  decideNextState();
}

void SelectFirstForumTileState::onExit() {
  // Confirm closes the window itself; this call covers leaving the state without an answer.
  viewControllersManager().Get<ISelectStartingForumTilesController>().Close(true);
}

}  // namespace game
