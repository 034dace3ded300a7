#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// Lets ChanceState answer the expected actions at random, except for the types in `played`: the game's own input
/// states answer these.
void AddChanceStates(InputStates& states, const std::vector<engine::ComponentType>& played);
template <typename... Expected>
std::vector<engine::ComponentType> TypesOf() {
  return {engine::ComponentTypes::Of<Expected>()...};
}
template <typename... Played>
void AddChanceStates(InputStates& states) {
  AddChanceStates(states, TypesOf<Played...>());
}

/// An input state that gives a random answer when Confirm is pressed. Its answers pass through the controller like
/// those of the game's own states.
class ChanceState : public GameplayControllerState {
public:
  static inline RandomPlayer* Chance = nullptr;

  void OnConfirmButtonClicked() override;
  /// Undoes the last choice, because it has left no legal answer.
  static void GoBack(GameplayController& controller);
  /// Gives an answer in the same way as the real input state. Returns nothing if no input state gives such an answer.
  static std::optional<ActionStatus> Answer(GameplayController& controller, const ActionInfo& answer);

protected:
  void onEnter() override {}

private:
  ActionStatus answer(const ActionInfo& answer);
};

}  // namespace game
