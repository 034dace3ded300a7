#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/goods/GainPlan.h"

namespace game {

class IGoodSelectionViewController;

/// Adds gained goods to the player's storehouse. He only has to choose if there isn't room for all of them. After
/// another player's Prefect, that happens in the turn of the other player.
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
  void handDeviceTo(int32_t next);
  void take(std::vector<GoodTypeWithQuantity> goods, bool automatic);
  void showStorehouse();

  int32_t player = -1;
  GainPlan plan;
  /// The expected action for which the window is open. Null if it's closed.
  Entity shownExpected;
  /// Whether the player has selected goods for all free places.
  bool isComplete = false;
};

}  // namespace game
