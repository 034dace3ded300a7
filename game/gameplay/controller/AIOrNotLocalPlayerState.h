#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state while the local player waits for others, or watches their moves again.
class AIOrNotLocalPlayerState : public GameplayControllerState {
public:
  bool RefreshState() override;
  /// Confirm skips a replay. Moves of opponents can't be skipped.
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  /// Shows the waiting icon, even if the local player has a decision of his own to make after the others.
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::WaitWithAnimation; }
  void OnConfirmButtonClicked() override;
  /// Returns true, which tells the controller that Undo is handled. So nothing is undone while others move.
  bool Undo() override { return true; }

protected:
  void onEnter() override { RefreshState(); }
};

}  // namespace game
