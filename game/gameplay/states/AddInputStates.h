#pragma once

namespace game {

class InputStates;

/// Registers the input states for all decisions of the game. An input state (GameplayControllerState) lets the player
/// make one kind of decision.
void AddInputStates(InputStates& states);

}  // namespace game
