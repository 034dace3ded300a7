#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Coins for provinces with houses.
class NumeriusSystem : public PlayableTile<ForumTileType::Numerius> {};

}  // namespace game
