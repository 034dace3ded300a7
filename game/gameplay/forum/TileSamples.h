#pragma once

#include <vector>

#include "game/rules/model/ForumTileType.h"

namespace game {

class ReadableGame;

/// Gives the first player these forum tiles, for samples.
void GiveForumTiles(ReadableGame& model, const std::vector<ForumTileType>& types);

}  // namespace game
