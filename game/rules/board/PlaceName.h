#pragma once

#include <string_view>

#include "game/rules/model/State.h"

namespace game {

/// Converts the name of a place to upper case, as the game stores it. Saved games identify places by this name.
Name PlaceName(std::string_view name);

}  // namespace game
