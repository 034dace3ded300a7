#pragma once

namespace game {

class InputStates;

/// Those of every decision of the game.
void AddInputStates(InputStates& states);

}  // namespace game
