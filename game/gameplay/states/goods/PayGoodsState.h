#pragma once

#include <optional>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Expected.h"

namespace game {

class IGoodSelectionViewController;

/// The player pays goods and coins. That happens automatically unless he can choose which goods he gives for "any
/// good".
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

  /// The selected goods, once there are as many as needed. Empty before.
  std::optional<GoodsArray> selected;
  /// The expected payment for which the window is open.
  Entity shownExpected;
};

}  // namespace game
