#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

class ISelectSingleGoodWindow;

/// The input state in which the player chooses one of several goods to gain.
class SelectGoodFromListToGainState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::GainGoods; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  ISelectSingleGoodWindow& window() const;
  std::vector<GoodTypeWithQuantity> offer() const;
  bool canGainAnything() const;
  void openWindow();
  void showStorehouse();

  int32_t player = -1;
  Entity shownExpected;
};

}  // namespace game
