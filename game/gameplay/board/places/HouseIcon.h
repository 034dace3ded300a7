#pragma once

#include <cstdint>

#include "engine/interface/Rectangle.h"

namespace game {

enum class PlayerColor : int32_t;

/// A house with the roof of its owner.
engine::Node& AddHouseIcon(engine::Node& parent, PlayerColor owner, bool isTeamPlay, float size);

}  // namespace game
