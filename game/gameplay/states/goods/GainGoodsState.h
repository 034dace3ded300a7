#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/goods/GainPlan.h"

namespace game {

class IGoodSelectionViewController;

/// The input state in which gained goods are added to the player's storehouse. He only has to choose if there isn't
/// enough space for all of them. If another player's Prefect has brought the goods, this happens in the turn of that
/// player.
class GainGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(isComplete); }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return isComplete || !shownExpected ? ConfirmButtonType::GainGoods : ConfirmButtonType::SelectGood;
  }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  IGoodSelectionViewController& window() const;
  void openWindow();
  void take(const std::vector<GoodTypeWithQuantity>& goods, AnswerMarks marks);
  void showStorehouse();
  void handDeviceTo(int32_t chooser);

  int32_t player = -1;
  GainPlan plan;
  /// The expected action (the decision that the rules ask for) for which the window is open. Null if it is closed.
  Entity shownExpected;
  /// Whether the player has selected as many goods as there are free places.
  bool isComplete = false;
};

}  // namespace game
