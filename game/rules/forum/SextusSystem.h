#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Six trades of one good each.
class SextusSystem : public PlayableTile<ForumTileType::Sextus> {};

}  // namespace game
