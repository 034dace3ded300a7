#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Cheap food.
class QuintusSystem : public PlayableTile<ForumTileType::Quintus> {};

}  // namespace game
