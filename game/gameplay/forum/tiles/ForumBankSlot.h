#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A place of the forum: a tile, one that is still to be revealed, or nothing.
class ForumBankSlot : public engine::Component {
public:
  engine::Ref<ForumTileView> Tile;
  engine::Ref<engine::Button> Reveal;
  /// Below or beside the tile.
  engine::Ref<engine::Label> Text;

  void SetupForumTile(Entity tile);
  void SetupForumTileAsEmpty();
  void SetupForumTileAsUnrevealed();
};

}  // namespace game
