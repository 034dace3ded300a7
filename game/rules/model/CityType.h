#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

enum class CityType : int32_t { NoType, A, B, C, D, Capital };

enum class TradingPostType : int32_t { NoType, Francincense, Gold };

}  // namespace game
