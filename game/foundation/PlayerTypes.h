#pragma once

#include <cstdint>

namespace game {

enum class PlayerType : int32_t;

/// Converts the number of a menu entry, from 1 (human) to 4 (hard AI). Other numbers give Invalid.
PlayerType ToPlayerType(int value);
/// The number of the menu entry; 0 for types that menus don't offer.
int ToInt(PlayerType playerType);
/// The next weaker AI type; Invalid below the easy one.
PlayerType ToLowerAIType(PlayerType playerType);
bool IsAI(PlayerType playerType);

}  // namespace game
