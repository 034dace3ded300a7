#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// One good of any kind at its own value.
class AdventusArcadiusSystem : public PlayableTile<ForumTileType::AdventusArcadius> {};

}  // namespace game
