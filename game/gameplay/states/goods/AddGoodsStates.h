#pragma once

namespace game {

class InputStates;

/// Registers the input states for decisions about goods and coins.
void AddGoodsStates(InputStates& states);

}  // namespace game
