#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Goods for salt when buying colonists.
class TitusValeriusSystem : public AutomaticTile<ForumTileType::TitusValerius> {};

}  // namespace game
