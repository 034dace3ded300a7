#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A place of the forum. It shows a tile, a button to reveal a hidden one, or nothing.
class ForumBankSlot : public engine::Component {
public:
  engine::Ref<ForumTileView> Tile;
  engine::Ref<engine::Button> Reveal;

  void SetupForumTile(Entity tile);
  void SetupForumTileAsEmpty();
  void SetupForumTileAsUnrevealed();
};

}  // namespace game
