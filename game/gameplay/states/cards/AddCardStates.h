#pragma once

namespace game {

class InputStates;

/// Decisions about cards and forum tiles.
void AddCardStates(InputStates& states);

}  // namespace game
