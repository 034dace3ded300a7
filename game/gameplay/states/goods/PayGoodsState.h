#pragma once

#include <optional>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Expected.h"

namespace game {

class IGoodSelectionViewController;

/// Pays goods and coins. It only asks where the player can choose which goods he gives for "any good".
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

  /// As many as are needed.
  std::optional<GoodsArray> selected;
  /// The payment for which the window is open.
  Entity asked;
};

}  // namespace game
