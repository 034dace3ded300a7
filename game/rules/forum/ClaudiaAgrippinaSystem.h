#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// More room in the storehouse, and a brick.
class ClaudiaAgrippinaSystem : public PlayableTile<ForumTileType::ClaudiaAgrippina> {};

}  // namespace game
