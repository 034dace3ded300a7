#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Colonists move one step further.
class AppiusArcadiusSystem : public AutomaticTile<ForumTileType::AppiusArcadius> {};

}  // namespace game
