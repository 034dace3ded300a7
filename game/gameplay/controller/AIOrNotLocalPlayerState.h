#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state while the local player waits for others, or watches their moves again.
class AIOrNotLocalPlayerState : public GameplayControllerState {
public:
  void OnUpdate() override;
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override {
    return ToButtonResult(parent().CanSkipMovesOfOthers());
  }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  /// Shows the waiting icon, even if the local player has a decision of his own to make after the others.
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::WaitWithAnimation; }
  void OnConfirmButtonClicked() override;
  /// Returns true, which tells the controller that Undo is handled. So nothing is undone while others move.
  bool Undo() override { return true; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool isOwnTurn() const;
  int32_t awaitedPerson() const;
  void callAwaited(int32_t player);

  /// The end of the awaited player's time limit that the hint bar shows, in milliseconds since 1970. 0 if there is no
  /// limit.
  int64_t awaitedUntil = 0;
};

}  // namespace game
