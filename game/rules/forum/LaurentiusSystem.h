#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A brick and food.
class LaurentiusSystem : public PlayableTile<ForumTileType::Laurentius> {};

}  // namespace game
