#pragma once

#include <set>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// Puts stand-ins in the place of all input states, but for those that a test plays with.
void AddChanceStates(InputStates& states, const std::set<std::string_view>& others = {});

/// Stands in for any input state: Confirm answers by chance, through the same road as all states.
class ChanceState : public GameplayControllerState {
public:
  static inline RandomPlayer* Chance = nullptr;

  void OnConfirmButtonClicked() override;
  /// Nothing fits: the player takes back what led here.
  static void GoBack(GameplayController& controller);

protected:
  void onEnter() override {}

private:
  ActionStatus answer(const ActionInfo& answer);
};

}  // namespace game
