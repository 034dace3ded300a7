#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Tools for provinces with houses.
class CommodusSystem : public PlayableTile<ForumTileType::Commodus> {};

}  // namespace game
