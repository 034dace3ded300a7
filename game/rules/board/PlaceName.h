#pragma once

#include <string_view>

#include "game/rules/model/State.h"

namespace game {

/// The name of a place in the form of the game's world: in upper case. Saved games identify places by it.
Name PlaceName(std::string_view name);

}  // namespace game
