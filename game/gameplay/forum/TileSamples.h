#pragma once

#include <vector>

#include "game/rules/model/Enumerations.h"

namespace game {

class GameModel;

/// In games of samples: the first player has these forum tiles too.
void GiveForumTiles(GameModel& model, const std::vector<ForumTileType>& types);

}  // namespace game
