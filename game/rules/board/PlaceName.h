#pragma once

#include <string_view>

#include "game/rules/model/State.h"

namespace game {

/// The name of a place as the world holds it: in capitals. Saved games find their places by it.
Name PlaceName(std::string_view name);

}  // namespace game
