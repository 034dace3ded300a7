#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state for the end of a game. It shows the goods that were sold, the winners, and the final scoring, one
/// after the other.
class TriggerEndGameState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  bool IsEndOfGame() const override { return true; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool triggerEndGame();
  void showSale();
  void showWinners();

  /// Whether the window about the sale of the player's goods was opened.
  bool convertWindowOpened = false;
  /// Whether the player has confirmed the sale. Also true in scenes without that window.
  bool convertWindowSeen = false;
  /// Whether the window with the winners was opened.
  bool scoreAnimationPlayed = false;
};

}  // namespace game
