/*
 * Runs a purchase granted by a forum tile through the trade window. RefreshState reads the good
 * from the expected action and sets the window up for a free choice or for one fixed good. Confirm
 * sends the window's good and count, Skip sends a count of zero, and both pass through buy, which
 * submits the move and decides the next state.
 */
#include "game/gameplay/states/forum/BuyGoodFromForumTileState.h"

#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/rules/forum/BuyGoodFromForumTileSystem.h"
#include "game/rules/model/Expected.h"

namespace game {

void BuyGoodFromForumTileState::onEnter() {
  playerId = gameModel().GetCurrentPlayerId();
  auto& window = viewControllersManager().Get<ITradeController>();
  listen(window.OnSelectedGoodCountChanged, [this](GoodType good, int32_t goods, int32_t salt) {
    // NONE means that no good is selected, so there is no trade to pass on.
    if (good != GoodType::NONE) onSelectedGoodCountChanaged(good, goods, salt, playerId);
  });
  listen(window.RequestRefreshBackAndConfirmButtosInteractability,
         [this] { refreshBackAndConfirmButtonsInteractability(); });
  window.Refresh();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  refreshVisibleViews();
  RefreshState();
  viewControllersManager().HintController().Close();
}

bool BuyGoodFromForumTileState::RefreshState() {
  const Entity expected = gameModel().GetExpected(gameModel().GetCurrentPlayerId());
  if (!gameModel().HasComponent<BuyGoodFromForumTileE>(expected)) return true;
  // The exchange stores the new action and compares the previous one. A refresh during the same
  // purchase just shows the trade again instead of setting up the window anew; a different
  // purchase entity gets a full setup.
  if (std::exchange(shownExpected, expected) == expected) {
    showTradeAgain();
    return true;
  }
  const GoodType good = gameModel().GetComponentData<BuyGoodFromForumTileE>(expected).GoodType;
  auto& window = viewControllersManager().Get<ITradeController>();
  if (good == GoodType::ANY) {
    window.SetupAsAdventusArcadius();
  } else {
    window.SetupAsQuintus();
    window.ChangeCurrentGood(good);
    window.SetBuyState();
  }
  window.RequestOpening();
  return true;
}

ButtonInteractableResult BuyGoodFromForumTileState::ShouldConfirmButtonBeInteractable() {
  const auto& window = viewControllersManager().Get<ITradeController>();
  return ToButtonResult(window.CurrentGoodCount() > 0 && window.CurrentSelectedGood() != GoodType::NONE);
}

ButtonInteractableResult BuyGoodFromForumTileState::ShouldSkipButtonBeVisible() {
  const Entity purchase = gameModel().GetExpected(playerId);
  // The component check comes first because the expected action may be of another kind, for which
  // the question to the purchase system makes no sense.
  return ToButtonResult(gameModel().HasComponent<BuyGoodFromForumTileE>(purchase) &&
                        !gameModel().GetSystem<BuyGoodFromForumTileSystem>().CanAnythingBeBought(purchase));
}

ViewController* BuyGoodFromForumTileState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<ITradeController>();
}

void BuyGoodFromForumTileState::OnConfirmButtonClicked() {
  // A click passes the same test as the button, so a purchase of zero goods can't be sent from
  // here.
  if (ShouldConfirmButtonBeInteractable() != ButtonInteractableResult::TRUE) return;
  const auto& window = viewControllersManager().Get<ITradeController>();
  buy(window.CurrentSelectedGood(), window.CurrentGoodCount());
}

/// Ends the purchase by buying no food. Food is a valid choice for both forum tiles that lead here.
void BuyGoodFromForumTileState::OnSkipButtonClicked() {
  buy(GoodType::FOOD, 0);
}

void BuyGoodFromForumTileState::buy(GoodType good, int32_t quantity) {
  makeMove(BuyGoodFromForumTileA{good, quantity}, playerId);
  decideNextState();
}

void BuyGoodFromForumTileState::onExit() {
  viewControllersManager().Get<ITradeController>().Close(true);
}

}  // namespace game
