#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player confirms the end of his turn.
class EndTurnState : public GameplayControllerState {
public:
  /// Ends the current player's turn. A banner will tell him when his next turn begins, even if he is the only player at
  /// this device. Does nothing while a forum tile is selected, because the player wanted to play the tile.
  static void EndTurn(GameplayController& controller);

  bool RefreshState() override;
  void OnConfirmButtonClicked() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::EndTurn; }

protected:
  void onEnter() override;
  void onExit() override;
};

}  // namespace game
