#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The game is over, and its scores can be looked at.
class EndGameState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override;
  void onExit() override;
};

}  // namespace game
