#pragma once

namespace game {

class InputStates;

/// Decisions about goods and coins.
void AddGoodsStates(InputStates& states);

}  // namespace game
