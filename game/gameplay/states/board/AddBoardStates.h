#pragma once

namespace game {

class InputStates;

/// Registers the input states for decisions that are made on the board.
void AddBoardStates(InputStates& states);

}  // namespace game
