#pragma once

#include <vector>

#include "game/rules/model/ForumTileType.h"

namespace game {

class ReadableGame;

/// In games of samples: the first player has these forum tiles too.
void GiveForumTiles(ReadableGame& model, const std::vector<ForumTileType>& types);

}  // namespace game
