#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The player has nothing left to do but to end his turn. Who had nothing to do in it at all doesn't have to.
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

  /// Where the last step has ended by itself, the player may still be about to confirm it with the same button.
  bool isStepOver = false;
};

}  // namespace game
