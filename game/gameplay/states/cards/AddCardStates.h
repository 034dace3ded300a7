#pragma once

namespace game {

class InputStates;

/// Registers the input states for decisions about cards.
void AddCardStates(InputStates& states);

}  // namespace game
