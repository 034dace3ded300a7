#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Salt for other goods.
class AugustusSystem : public PlayableTile<ForumTileType::Augustus> {};

}  // namespace game
