#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

class ISelectCardToReturnWindow;

/// The input state in which the player takes one of his played cards back into his hand, by a forum tile.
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
  /// The expected action (the decision that the rules ask for) for which the window was opened.
  Entity shownExpected;
};

}  // namespace game
