#pragma once

namespace game {

class InputStates;

/// Decisions that are made on the board.
void AddBoardStates(InputStates& states);

}  // namespace game
