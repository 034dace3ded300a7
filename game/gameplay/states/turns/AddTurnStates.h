#pragma once

namespace game {

class InputStates;

/// Registers the input states for the beginning and the end of games and turns, and for the fish market.
void AddTurnStates(InputStates& states);

}  // namespace game
