#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A harvested province pays its coins, too.
class DonatusPompeiusSystem : public AutomaticTile<ForumTileType::DonatusPompeius> {};

}  // namespace game
