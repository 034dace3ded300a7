#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// An active province's good.
class TiberiusSystem : public PlayableTile<ForumTileType::Tiberius> {};

}  // namespace game
