#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player can only end his turn. If he had nothing to decide in the whole turn, it ends
/// automatically.
class EndTurnState : public GameplayControllerState {
public:
  /// Ends the current player's turn. A banner will tell him when his next turn begins, even if he is the only player at
  /// this device.
  static void EndTurn(GameplayController& controller);

  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  void OnConfirmButtonClicked() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::EndTurn; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool hadNothingToDo() const;

  /// Whether the Confirm button already ends the turn. Confirm is disabled for a moment if the last decision has ended
  /// without a click on a main button, because the player may be about to confirm that decision.
  bool canEndTurn = false;
};

}  // namespace game
