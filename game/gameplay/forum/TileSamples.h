#pragma once

#include <vector>

#include "game/rules/model/ForumTileType.h"

namespace game {

class ReadableGame;

/// Gives these forum tiles to the first player of a sample, a game that is only shown to developers.
void GiveForumTiles(ReadableGame& model, const std::vector<ForumTileType>& types);

}  // namespace game
