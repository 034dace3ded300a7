#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

/// Bits.
enum class ColonistType : int32_t { NoType = 0, LandColonist = 1, SeaColonist = 2, SeaAndLandColonist = 3 };

enum class ColonistLocation : int32_t { InvalidLocation, InStorehouse, InCity, Route };

}  // namespace game
