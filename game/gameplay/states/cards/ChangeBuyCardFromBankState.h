#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// At the fish market, the player may pay a little more so that the place of a card costs nothing.
class ChangeBuyCardFromBankState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(canPay()); }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return ConfirmButtonType::FishMarketConfirmAction;
  }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ToButtonResult(canDecline()); }
  void OnSkipButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool canPay() const;
  /// Whether the player can decline the offer. Then he also pays for the card's place, and must have the goods for it.
  bool canDecline() const;
  void answer(bool skipped);

  int32_t player = -1;
};

}  // namespace game
