#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The player can only end his turn. If he had nothing to do in it at all, it ends automatically.
class EndTurnState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  void OnConfirmButtonClicked() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::EndTurn; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool hadNothingToDo() const;
  void endTurn();

  /// Whether the Confirm button already ends the turn. If the last step has ended automatically, the button is disabled
  /// for a moment, because the player may still be about to confirm that step.
  bool canEndTurn = false;
};

}  // namespace game
