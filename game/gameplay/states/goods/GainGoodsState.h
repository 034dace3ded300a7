#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/states/goods/GainPlan.h"

namespace game {

class IGoodSelectionViewController;

/// Takes what the player gains. It only asks where his storehouse has no room for everything. In a production of the
/// Prefect it may be another player's turn.
class GainGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(isComplete); }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return isComplete ? ConfirmButtonType::GainGoods : ConfirmButtonType::SelectGood;
  }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  IGoodSelectionViewController& window() const;
  void openWindow();
  void take(std::vector<GoodTypeWithQuantity> goods, bool automatic);
  void showStorehouse();

  int32_t player = -1;
  GainPlan plan;
  /// The gain for which the window is open.
  Entity asked;
  /// All places are filled.
  bool isComplete = false;
};

}  // namespace game
