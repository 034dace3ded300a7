#pragma once

#include <cstdint>

namespace game {

enum class PlayerType : int32_t;

/// The controllers that menus offer, numbered from 1 (human) to 4 (hard AI); anything else is Invalid.
PlayerType ToPlayerType(int value);
/// 0 for everything that menus do not offer.
int ToInt(PlayerType playerType);
/// The next easier controller; Invalid below the easy AI.
PlayerType ToLowerAIType(PlayerType playerType);
bool IsAI(PlayerType playerType);

}  // namespace game
