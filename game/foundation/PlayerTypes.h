#pragma once

#include <cstdint>

namespace game {

enum class PlayerType : int32_t;

/// The type of player for the number of a menu entry, from 1 (human) to 4 (hard AI). Invalid for other numbers.
PlayerType ToPlayerType(int value);
/// The number of the menu entry for a type of player, from 1 (human) to 4 (hard AI). 0 for types that menus don't
/// offer.
int ToInt(PlayerType playerType);
/// The next weaker AI type; Invalid below the easy one.
PlayerType ToLowerAIType(PlayerType playerType);
bool IsAI(PlayerType playerType);

}  // namespace game
