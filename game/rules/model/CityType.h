#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

enum class CityType : int32_t { NoType, A, B, C, D, Capital };

enum class TradingPostType : int32_t { NoType, Francincense, Gold };  // Misspelt: Frankincense.

}  // namespace game
