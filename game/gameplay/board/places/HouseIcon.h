#pragma once

#include <cstdint>

#include "engine/interface/Rectangle.h"

namespace game {

enum class PlayerColor : int32_t;

/// Adds the picture of a house whose roof has the owner's colour.
engine::Node& AddHouseIcon(engine::Node& parent, PlayerColor owner, bool isTeamPlay, float size);

}  // namespace game
