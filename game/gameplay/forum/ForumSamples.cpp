#include "game/gameplay/forum/AddForum.h"
#include "game/gameplay/forum/fishmarket/FishMarketSamples.h"
#include "game/gameplay/forum/tiles/AddForumTiles.h"

namespace game {

void AddForumSamples(Samples& samples) {
  AddForumTileSamples(samples);
  AddFishMarketSamples(samples);
}

}  // namespace game
