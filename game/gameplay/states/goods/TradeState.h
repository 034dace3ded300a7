#pragma once

#include "game/gameplay/states/goods/TradingState.h"

namespace game {

class ITradeController;

/// The input state in which the player buys and sells goods with a Mercator, at the fish market, or with the six trades
/// of the forum tile Sextus.
class TradeState : public TradingState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return confirmButtonType; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  ITradeController& window() const;
  bool isTradeExpected() const;
  bool isSextusAction() const;

  void decideContext();
  void refreshPrevouslyTradedGoods();
  void onDirectionSelected(ConfirmButtonType type, bool interactable);
  ActionStatus trade(TradeActionType direction, GoodType good, int32_t quantity, AnswerMarks marks);
  bool repeatSextusActionsIfNeeded();

  ConfirmButtonType confirmButtonType = ConfirmButtonType::SelectGood;
};

}  // namespace game
