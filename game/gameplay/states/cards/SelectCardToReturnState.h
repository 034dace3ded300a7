#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

class ISelectCardToReturnWindow;

/// A forum tile lets the player take one of his played cards back into his hand.
class SelectCardToReturnState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::BuyCard; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  ISelectCardToReturnWindow& window() const;

  int32_t player = -1;
  /// The expected action for which the window was opened.
  Entity shownExpected;
};

}  // namespace game
