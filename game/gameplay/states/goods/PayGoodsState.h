#pragma once

#include <optional>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Expected.h"

namespace game {

class IGoodSelectionViewController;

/// The input state in which the player pays goods and coins. He only has to choose if the price allows any good.
/// Otherwise the payment happens automatically.
class PayGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(selected.has_value()); }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return selected ? ConfirmButtonType::SellGoods : ConfirmButtonType::SelectGood;
  }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  IGoodSelectionViewController& window() const;
  void openWindow(const GoodsArray& available, int32_t count);
  void pay(const std::optional<GoodsArray>& anyGoods, bool automatic);
  void onSelectionChanged(const GoodsArray& goods, bool isComplete);
  void showStorehouse(const GoodsArray& chosen);
  void showLastRound();

  /// The selected goods, if the player has selected as many as he has to pay. Otherwise nullopt.
  std::optional<GoodsArray> selected;
  /// The expected payment (the action that the rules ask for) for which the window is open. Null if it is closed.
  Entity shownExpected;
};

}  // namespace game
