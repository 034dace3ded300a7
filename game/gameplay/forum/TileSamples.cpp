#include "game/gameplay/forum/TileSamples.h"

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

void GiveForumTiles(ReadableGame& model, const std::vector<ForumTileType>& types) {
  for (const ForumTileType type : types) {
    const Entity tile = model.ForumTilesSystem()->GetForumTileEntityWithType(type);
    model.World().Remove<ForumTileInBank>(tile);
    model.World().Add<ForumTileInHandTag>(tile);
    model.World().Put(tile, PlayerID{0});
  }
}

}  // namespace game
