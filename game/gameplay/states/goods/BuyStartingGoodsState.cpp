/*
 * Lets the current player buy goods at the start, or decline to. Entering hands the window the
 * player's free storage space and coins; from then on the window holds the selection. Each change
 * is previewed in the player's panel without a move. Confirm turns the selection into a single
 * move, Skip sends an empty one, and both then decide the next state.
 */
#include "game/gameplay/states/goods/BuyStartingGoodsState.h"

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/controller/windows/IBuyStartingGoodsWindow.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"

namespace game {

void BuyStartingGoodsState::onEnter() {
  auto& window = viewControllersManager().Get<IBuyStartingGoodsWindow>();
  playerId = gameModel().GetCurrentPlayerId();
  listen(window.OnGoodsChanged, [this] {
    refreshStorehouse();
    refreshMainButtons();
  });
  setupHint(Translate("LKey_ChooseGoodsToBuy"), "LKey_Goods Category");
  const Entity storehouse = gameModel().GetStorehouseEntityWithPlayerID(playerId);
  // Space and coins are read once, on entry. RefreshState doesn't pass them again.
  window.Setup(gameModel().GetSystem<StorehouseSystem>().GetStorageSpaceLeft(storehouse),
               gameModel().GetComponentData<Coins>(gameModel().GetPlayerEntityWithID(playerId)).Value);
  viewControllersManager().CurrentPlayerPanelController().Refresh();
  viewControllersManager().PlayersPanelController().CustomRefreshPlayersPanel(playerId);
  viewControllersManager().SwitchSelectableController().SelectWindow();
  viewControllersManager().PlayersCardsPanel().SetupCardsForPlayer(playerId);
  viewControllersManager().YourTurnWindow().Open(helper().GetLastLocalAndHuman());
  RefreshState();
}

void BuyStartingGoodsState::onExit() {
  auto& window = viewControllersManager().Get<IBuyStartingGoodsWindow>();
  window.Close(true);
  // Clears the selection, so that it doesn't remain in the window after the state has ended.
  window.ResetGoods();
}

bool BuyStartingGoodsState::RefreshState() {
  auto& window = viewControllersManager().Get<IBuyStartingGoodsWindow>();
  window.Refresh();
  window.RequestOpening();
  return true;
}

ViewController* BuyStartingGoodsState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<IBuyStartingGoodsWindow>();
}

void BuyStartingGoodsState::refreshStorehouse() {
  const auto& window = viewControllersManager().Get<IBuyStartingGoodsWindow>();
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  // The preview starts from the goods in store and appends the selected ones as ADDITIONAL slots.
  auto slots = panel.GetStorageGoodList(playerId, gameModel().GetStorehouseEntityWithPlayerID(playerId));
  const auto bought = GoodsArrayToStorehouseGoodList(window.SelectedGoods(), StorehouseSlotViewType::ADDITIONAL);
  slots.insert(slots.end(), bought.begin(), bought.end());
  panel.RefreshStorehouse(slots, playerId, TransactionType::NORMAL);
  // The cost is negated because the panel expects a change in coins: a cost of 7 is passed as -7.
  panel.SetAdditionalCoins(-window.GetCurrentCost());
}

ButtonInteractableResult BuyStartingGoodsState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(viewControllersManager().Get<IBuyStartingGoodsWindow>().GetStorageSpaceTaken() > 0);
}

ButtonInteractableResult BuyStartingGoodsState::ShouldSkipButtonBeVisible() {
  // This is the counterpart of the Confirm condition: an empty selection can be skipped but not
  // confirmed, and a selection that takes space can be confirmed but not skipped.
  return ToButtonResult(viewControllersManager().Get<IBuyStartingGoodsWindow>().GetStorageSpaceTaken() == 0);
}

void BuyStartingGoodsState::OnConfirmButtonClicked() {
  if (ShouldConfirmButtonBeInteractable() != ButtonInteractableResult::TRUE) return;
  const auto goods = viewControllersManager().Get<IBuyStartingGoodsWindow>().SelectedGoods();
  std::vector<BuyStartingGoodsA> answer;
  // The position in the array determines the kind of good. Counts of 0, 2 and 1 give two entries:
  // 2 of the good for index 1, and 1 of the good for index 2.
  for (size_t index = 0; index < goods.size(); ++index) {
    if (goods[index] > 0) {
      answer.push_back({{EnumsLogic::ToGoodType(static_cast<int32_t>(index)), static_cast<int32_t>(goods[index])}});
    }
  }
  // All goods go into one move, so the rules receive the purchase as a whole.
  makeMove(answer, playerId);
  decideNextState();
}

void BuyStartingGoodsState::OnSkipButtonClicked() {
  if (ShouldSkipButtonBeVisible() != ButtonInteractableResult::TRUE) return;
  makeMove(std::vector<BuyStartingGoodsA>(), playerId, {.Skipped = true});
  decideNextState();
}

bool BuyStartingGoodsState::Undo() {
  const bool isHandled = GameplayControllerState::Undo();
  // The preview is drawn again after the undo, so that it combines the restored storehouse with
  // the window's current selection.
  refreshStorehouse();
  return isHandled;
}

}  // namespace game
