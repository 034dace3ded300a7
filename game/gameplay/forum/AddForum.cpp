#include "game/gameplay/forum/AddForum.h"

#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"
#include "game/gameplay/forum/tiles/AddForumTiles.h"

namespace game {

void AddForum(engine::Node& parent) {
  AddForumTiles(parent);
  AddFishMarketWindow(parent);
}

}  // namespace game
