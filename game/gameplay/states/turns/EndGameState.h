#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state for a game that was already over when it was opened. It shows the final scoring.
class EndGameState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::Scoring; }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  bool IsEndOfGame() const override { return true; }

protected:
  void onEnter() override;
  void onExit() override;
};

}  // namespace game
