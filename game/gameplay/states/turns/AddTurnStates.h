#pragma once

namespace game {

class InputStates;

/// How a game and its turns begin and end, and the fish market.
void AddTurnStates(InputStates& states);

}  // namespace game
