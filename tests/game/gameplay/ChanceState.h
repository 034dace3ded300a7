#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// Stands in for any input state: Confirm answers by chance, through the same road as all states.
class ChanceState : public GameplayControllerState {
public:
  static inline RandomPlayer* Chance = nullptr;

  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override {}

private:
  ActionStatus answer(const ActionInfo& answer);
};

}  // namespace game
