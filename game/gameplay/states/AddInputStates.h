#pragma once

namespace game {

class InputStates;

/// Registers the input states for all decisions of the game.
void AddInputStates(InputStates& states);

}  // namespace game
