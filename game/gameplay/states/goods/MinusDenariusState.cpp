/*
 * Runs the sale of a single good in the trade window. Entering the state opens the window through
 * RefreshState, selecting a good there enables the confirm button, and confirming makes two moves
 * in a row before the next state is decided.
 */
#include "game/gameplay/states/goods/MinusDenariusState.h"

#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/rules/model/SourcesSystem.h"

namespace game {

void MinusDenariusState::onEnter() {
  auto& window = viewControllersManager().Get<ITradeController>();
  // Set this before RefreshState, which looks up the trade by this player.
  playerId = gameModel().GetCurrentPlayerId();
  listen(window.OnSelectedGoodCountChanged, [this](GoodType good, int32_t goods, int32_t salt) {
    if (good != GoodType::NONE) onSelectedGoodCountChanaged(good, goods, salt, playerId);
  });
  refreshVisibleViews();
  viewControllersManager().HintController().Close();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  RefreshState();
}

void MinusDenariusState::onExit() {
  viewControllersManager().Get<ITradeController>().Close(true);
  refreshVisibleViews();
}

bool MinusDenariusState::RefreshState() {
  const Entity trade = gameModel().GetExpected(playerId);
  // A trade that comes from another source is left alone.
  if (gameModel().GetSystem<SourcesSystem>().GetForumTileSource(trade) != ForumTileType::MinusDenarius) return true;
  auto& window = viewControllersManager().Get<ITradeController>();
  // Set up the window only once for each trade. Further refreshes show the current trade again.
  if (std::exchange(shownExpected, trade) != trade) {
    window.SetupAsMinusDenarius();
    window.RequestOpening();
  } else {
    showTradeAgain();
  }
  refreshBackAndConfirmButtonsInteractability();
  return true;
}

ButtonInteractableResult MinusDenariusState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(viewControllersManager().Get<ITradeController>().CurrentSelectedGood() != GoodType::NONE);
}

ViewController* MinusDenariusState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<ITradeController>();
}

void MinusDenariusState::OnConfirmButtonClicked() {
  if (ShouldConfirmButtonBeInteractable() != ButtonInteractableResult::TRUE) return;
  const GoodType good = viewControllersManager().Get<ITradeController>().CurrentSelectedGood();
  const auto status = makeMove(TradeA{TradeActionType::Sell, good}, playerId);
  // The first move chooses the good and the second sells one unit, so the second only follows if
  // the first succeeds. Its mark ties both together when the player undoes the sale.
  if (status == ActionStatus::OK) makeMove(SellA{1}, playerId, UndoneWithPrevious);
  decideNextState();
}

}  // namespace game
