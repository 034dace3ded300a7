#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// Shows the final scoring of a game that was already over when it was opened.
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
