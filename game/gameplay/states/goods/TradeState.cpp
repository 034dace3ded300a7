#include "game/gameplay/states/goods/TradeState.h"

#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/FillText.h"

namespace game {

ITradeController& TradeState::window() const {
  return viewControllersManager().Get<ITradeController>();
}

bool TradeState::isTradeExpected() const {
  return gameModel().Expects<TradeE, BuyE, SellE>(playerId);
}

bool TradeState::isSextusAction() const {
  return gameModel().Expects<TradeE>(playerId) && gameModel().GetSystem<SourcesSystem>().GetForumTileSource(
                                                      gameModel().GetExpected(playerId)) == ForumTileType::Sextus;
}

void TradeState::onEnter() {
  viewControllersManager().SwitchSelectableController().SelectWindow();
  listen(window().OnBuySelected,
         [this](GoodType, bool interactable) { onDirectionSelected(ConfirmButtonType::GainGoods, interactable); });
  listen(window().OnSellSelected,
         [this](GoodType, bool interactable) { onDirectionSelected(ConfirmButtonType::SellGoods, interactable); });
  listen(window().RequestRefreshBackAndConfirmButtosInteractability, [this] { refreshMainButtons(); });
  listen(window().OnSelectedGoodCountChanged, [this](GoodType good, int32_t goods, int32_t salt) {
    onSelectedGoodCountChanaged(good, goods, salt, playerId);
  });
  window().ResetValues();
  RefreshState();
  window().SelectDefaultSelectable();
}

void TradeState::onExit() {
  window().Close(true);
  window().SetPrevouslyTradedGoods({});
  window().SetTradeState();
  viewControllersManager().SwitchSelectableController().SelectCards();
}

bool TradeState::RefreshState() {
  playerId = gameModel().GetCurrentPlayerId();
  if (repeatSextusActionsIfNeeded()) {
    decideNextState();
    return true;
  }
  if (!isTradeExpected()) return false;
  const Entity expected = gameModel().GetExpected(playerId);
  if (std::exchange(shownExpected, expected) == expected) {
    // The player may have begun his trade.
    window().Refresh();
    showTradeAgain();
    return true;
  }
  decideContext();
  refreshPrevouslyTradedGoods();
  std::string_view text = "LKey_ChooseGood";
  if (gameModel().Expects<TradeE>(playerId)) {
    window().SetTradeState();
  } else if (gameModel().Expects<BuyE>(playerId)) {
    text = "LKey_ChooseGoodToBuy";
    window().ChangeCurrentGood(gameModel().GetComponentData<BuyE>(gameModel().GetExpected(playerId)).GoodType);
    window().SetBuyState();
  } else {
    text = "LKey_ChooseGoodToSell";
    window().ChangeCurrentGood(gameModel().GetComponentData<SellE>(gameModel().GetExpected(playerId)).GoodType);
    window().SetSellState();
  }
  confirmTooltipText = Translate(text);
  window().Refresh();
  viewControllersManager().CurrentPlayerPanelController().Refresh();
  window().RequestOpening();
  return true;
}

void TradeState::decideContext() {
  const Entity expected = gameModel().GetExpected(playerId);
  const auto tile = gameModel().GetSystem<SourcesSystem>().GetForumTileSource(expected);
  if (tile == ForumTileType::Sextus) {
    window().SetupAsSextus();
  } else if (tile == ForumTileType::NoType && gameModel().HasComponent<FishMarketSourceTag>(expected)) {
    window().SetupAsFishMarketAction();
  } else {
    window().SetupAsMercator();
  }
}

/// Marks the goods that the player can't trade again. With one card, he can trade each good only once.
void TradeState::refreshPrevouslyTradedGoods() {
  const auto& trades = gameModel().GetSystem<TradeSystem>();
  window().SetPrevouslyTradedGoods(isSextusAction() || !gameModel().Expects<TradeE>(playerId)
                                       ? std::vector<GoodType>()
                                       : trades.GetGoodsForWhichTradeActionWasAlreadyMade(playerId));
}

void TradeState::onDirectionSelected(ConfirmButtonType type, bool interactable) {
  if (!interactable) return;
  confirmButtonType = type;
  refreshConfirmButtonIconType();
}

ButtonInteractableResult TradeState::ShouldConfirmButtonBeInteractable() {
  if (!isTradeExpected()) return {};
  const auto& trade = window();
  return ToButtonResult(trade.CurrentSelectedGood() != GoodType::NONE && trade.TradeType() != TradeActionType::NoType &&
                        trade.CurrentGoodCount() + trade.CurrentSaltCount() > 0);
}

ButtonInteractableResult TradeState::ShouldSkipButtonBeVisible() {
  return ToButtonResult(gameModel().Expects<TradeE>(playerId) && window().State() == ViewState::OPENED &&
                        window().TradeType() == TradeActionType::NoType);
}

ViewController* TradeState::WhichViewControllerShouldBeActiveNow() {
  return isTradeExpected() ? viewControllersManager().Find<ITradeController>() : nullptr;
}

ActionStatus TradeState::trade(TradeActionType direction, GoodType good, int32_t quantity, AnswerMarks marks) {
  if (gameModel().Expects<TradeE>(playerId)) {
    const auto status = makeMove(TradeA{direction, good}, playerId, marks);
    if (status != ActionStatus::OK) return status;
    marks = UndoneWithPrevious;
  }
  const bool isPurchase = direction == TradeActionType::Buy;
  const auto status =
      isPurchase ? makeMove(BuyA{quantity}, playerId, marks) : makeMove(SellA{quantity}, playerId, marks);
  if (status == ActionStatus::OK) {
    FxSingleton_core::Instance().PlayFx(isPurchase ? "SOUND_GAIN_GOODS" : "SOUND_COINS");
  }
  return status;
}

void TradeState::OnConfirmButtonClicked() {
  if (ShouldConfirmButtonBeInteractable() != ButtonInteractableResult::TRUE) return;
  const GoodType good = window().CurrentSelectedGood();
  const int32_t quantity = window().CurrentGoodCount() + window().CurrentSaltCount();
  const bool isSextus = isSextusAction();
  if (trade(window().TradeType(), good, isSextus ? 1 : quantity, {}) == ActionStatus::OK && isSextus) {
    parent().CachedSextusActionData = {quantity - 1, good};
  }
  confirmButtonType = ConfirmButtonType::SelectGood;
  window().ResetValues();
  shownExpected = {};
  decideNextState();
}

/// Makes the trade for the next good if the player has confirmed several goods at once with the tile Sextus, which only
/// allows trades of one good each. Returns whether there was a next good.
bool TradeState::repeatSextusActionsIfNeeded() {
  auto& cached = parent().CachedSextusActionData;
  if (!cached) return false;
  const auto [left, good] = *cached;
  cached.reset();
  if (left < 1 || !isSextusAction()) return false;
  const Entity last = gameModel().GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<TradeA>(playerId);
  if (!last) return false;
  const auto direction = gameModel().GetComponentData<TradeA>(last).TradeActionType;
  if (trade(direction, good, 1, UndoneWithPrevious) != ActionStatus::OK) return false;
  cached = {left - 1, good};
  return true;
}

/// Skips all trades that the player could still make.
void TradeState::OnSkipButtonClicked() {
  if (ShouldSkipButtonBeVisible() != ButtonInteractableResult::TRUE) return;
  bool isAutomatic = false;
  while (gameModel().Expects<TradeE>(playerId) &&
         makeMove(TradeA(), playerId, {.Skipped = true, .Automatic = isAutomatic}) == ActionStatus::OK) {
    isAutomatic = true;
  }
  decideNextState();
}

bool TradeState::Undo() {
  playerId = gameModel().GetCurrentPlayerId();
  confirmButtonType = ConfirmButtonType::SelectGood;
  parent().CachedSextusActionData.reset();
  const bool hasDirection = gameModel().Expects<TradeE>(playerId) && window().State() == ViewState::OPENED &&
                            window().TradeType() != TradeActionType::NoType;
  if (hasDirection) window().SetTradeState();
  refreshConfirmButtonIconType();
  parent().RefreshSkipButtonVisibility();
  return hasDirection || GameplayControllerState::Undo();
}

}  // namespace game
