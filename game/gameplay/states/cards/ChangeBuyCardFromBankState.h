#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player decides, at the fish market, whether he pays one more fish. With this fish, he
/// needn't pay the surcharge of a card's slot in the bank.
class ChangeBuyCardFromBankState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(canPay()); }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return ConfirmButtonType::FishMarketConfirmAction;
  }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool canPay() const;
  void answer(bool skipped);

  int32_t player = -1;
};

}  // namespace game
