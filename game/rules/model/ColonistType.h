#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

/// The types of colonists, as bit flags, so that a value can stand for both types.
enum class ColonistType : int32_t { NoType = 0, LandColonist = 1, SeaColonist = 2, SeaAndLandColonist = 3 };

enum class ColonistLocation : int32_t { InvalidLocation, InStorehouse, InCity, Route };

}  // namespace game
