#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// Puts stand-ins in the place of all input states, but for those that answer what a test plays.
void AddChanceStates(InputStates& states, const std::vector<engine::ComponentType>& played);
template <typename... Expected>
std::vector<engine::ComponentType> TypesOf() {
  return {engine::ComponentTypes::Of<Expected>()...};
}
template <typename... Played>
void AddChanceStates(InputStates& states) {
  AddChanceStates(states, TypesOf<Played...>());
}

/// Stands in for any input state: Confirm answers by chance, through the same road as all states.
class ChanceState : public GameplayControllerState {
public:
  static inline RandomPlayer* Chance = nullptr;

  void OnConfirmButtonClicked() override;
  /// Nothing fits: the player takes back what led here.
  static void GoBack(GameplayController& controller);
  /// As the state of that decision would do it. Nothing where no state gives such an answer.
  static std::optional<ActionStatus> Answer(GameplayController& controller, const ActionInfo& answer);

protected:
  void onEnter() override {}

private:
  ActionStatus answer(const ActionInfo& answer);
};

}  // namespace game
