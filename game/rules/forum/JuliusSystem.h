#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Another movement of the colonists.
class JuliusSystem : public PlayableTile<ForumTileType::Julius> {};

}  // namespace game
