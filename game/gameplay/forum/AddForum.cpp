#include "game/gameplay/forum/AddForum.h"

#include "game/gameplay/cards/hand/CardDetailsPanel.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"
#include "game/gameplay/forum/tiles/AddForumTiles.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

void AddForum(engine::Node& parent) {
  if (auto* card = parent.FindBelow<CardDetailsPanel>(engine::Search::All)) {
    card->AddForumTile = [](engine::Node& row, const ForumTile& tile) { AddSmallForumTile(row).Setup(tile); };
  }
  AddForumTiles(parent);
  AddFishMarketWindow(parent);
}

}  // namespace game
