#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The local player waits for others, or watches again what they did.
class AIOrNotLocalPlayerState : public GameplayControllerState {
public:
  void OnUpdate() override;
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override {
    return ToButtonResult(parent().CanSkipMovesOfOthers());
  }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  /// Also while others move before him although he has something to do, too.
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::WaitWithAnimation; }
  void OnConfirmButtonClicked() override;
  /// Nothing is taken back meanwhile.
  bool Undo() override { return true; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool isOwnTurn() const;
  int32_t awaitedPerson() const;
  void callAwaited(int32_t player);

  /// As the hint bar says.
  int64_t awaitedUntil = 0;
};

}  // namespace game
