/*
 * Takes the game from its last move to the final screens. RefreshState chooses the step by what
 * the model expects: for TriggerEndGameE it makes the move itself, and for EndGameFlagE it shows
 * the sale until convertWindowSeen is set, then the winners. OnConfirmButtonClicked sets that flag
 * and refreshes again, and the confirm button and the active window depend on the same flag. A
 * click on the winners' screen opens the final scoring.
 */
#include "game/gameplay/states/turns/TriggerEndGameState.h"

#include "game/catalogue/achievements/AchievementRules.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IFinalWindows.h"
#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"

namespace game {

void TriggerEndGameState::onEnter() {
  auto& winners = viewControllersManager().Get<IFinalScreenViewController>();
  listen(winners.OnFinalScreenClicked, [this] {
    auto& scoring = viewControllersManager().Get<IFinalScoringController>();
    scoring.RequestOpening();
    scoring.Refresh();
  });
  listen(winners.OnConfirmClicked, [this] { viewControllersManager().CurrentPlayerPanelController().ConfirmAction(); });
  // Has to be set before RefreshState below, which reads it. Where the sale window isn't found,
  // the flag starts as true and the winners come without a sale.
  convertWindowSeen = !viewControllersManager().Find<IFinalSaleGoodsController>();
  AchievementRules::CheckEndOfGame(gameModel(), helper().GetLocalPlayerId());
  RefreshState();
}

void TriggerEndGameState::onExit() {
  scoreAnimationPlayed = false;
}

bool TriggerEndGameState::RefreshState() {
  if (gameModel().Expects<TriggerEndGameE>(-1)) return triggerEndGame();
  if (gameModel().Expects<EndGameFlagE>(-1)) {
    if (convertWindowSeen) {
      showWinners();
    } else {
      showSale();
    }
  }
  return false;
}

bool TriggerEndGameState::triggerEndGame() {
  viewControllersManager().HintController().Close();
  const auto status = makeMove(TriggerEndGameA(), gameModel().GetExpectedPlayerId());
  // The views are refreshed even if the move fails, but only a successful move leads on to the
  // next state.
  refreshVisibleViews();
  if (status != ActionStatus::OK) return false;
  decideNextState();
  return true;
}

/// Opens the window about the final sale of goods. The player's panel shows his coins before the sale, and the coins
/// that he gets for his goods.
void TriggerEndGameState::showSale() {
  // The window is opened once, while the panel below is filled again on each refresh.
  if (!std::exchange(convertWindowOpened, true)) {
    auto& sale = viewControllersManager().Get<IFinalSaleGoodsController>();
    sale.Refresh();
    sale.RequestOpening();
    viewControllersManager().SwitchSelectableController().SelectWindow();
  }
  const int32_t player = helper().GetLastLocalAndHuman();
  const auto goods = gameModel().GetSystem<ConvertAllGoodsToCoinsSystem>().GetConvertedGoods(player);
  const int32_t value = StorehouseGoodsValue(goods);
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  panel.RefreshStorehouse(GoodsArrayToStorehouseGoodList(goods, StorehouseSlotViewType::TO_DISCARD), player,
                          TransactionType::NORMAL);
  // The coins in the model already include the sale. With 20 coins there and goods worth 6, the
  // panel shows 14 coins and 6 additional ones.
  panel.SetCoins(gameModel().GetComponentData<Coins>(gameModel().GetPlayerEntityWithID(player)).Value - value);
  panel.SetAdditionalCoins(value);
}

void TriggerEndGameState::showWinners() {
  refreshVisibleViews();
  viewControllersManager().HintController().Close();
  // Further refreshes still update the views above, but don't open the screen again until onExit
  // has reset the flag.
  if (std::exchange(scoreAnimationPlayed, true)) return;
  refreshConfirmButtonIconType();
  viewControllersManager().Get<IFinalScreenViewController>().RequestOpening();
}

ButtonInteractableResult TriggerEndGameState::ShouldConfirmButtonBeInteractable() {
  // An open sale waits for the player, so this is decided before the model is asked.
  if (!convertWindowSeen) return ButtonInteractableResult::TRUE;
  return gameModel().Expects<ConvertAllGoodsToCoinsE, TriggerEndGameE>(-1) ? ButtonInteractableResult::FALSE
                                                                           : ButtonInteractableResult::NOT_IMPLEMENTED;
}

ConfirmButtonType TriggerEndGameState::WhatIconTypeShouldConfirmButtonShow() {
  if (!convertWindowSeen) return ConfirmButtonType::SellGoods;
  if (gameModel().Expects<ConvertAllGoodsToCoinsE, TriggerEndGameE>(-1)) return ConfirmButtonType::WaitWithAnimation;
  return gameModel().Expects<EndGameFlagE>(-1) ? ConfirmButtonType::Scoring : ConfirmButtonType::NoType;
}

ViewController* TriggerEndGameState::WhichViewControllerShouldBeActiveNow() {
  if (!convertWindowSeen) return viewControllersManager().Find<IFinalSaleGoodsController>();
  return gameModel().Expects<EndGameFlagE>(-1) ? viewControllersManager().Find<IFinalScoringController>() : nullptr;
}

void TriggerEndGameState::OnConfirmButtonClicked() {
  // Only the first click has an effect. Later ones find the flag already set.
  if (!std::exchange(convertWindowSeen, true)) RefreshState();
}

}  // namespace game
