/*
 * Switches a place between its three states. Each method sets both the button and the tile, so
 * they can follow in any order.
 */
#include "game/gameplay/forum/tiles/ForumBankSlot.h"

namespace game {

void ForumBankSlot::SetupForumTile(Entity tile) {
  Reveal->GetNode().SetActive(false);
  Tile->Setup(tile);
}

void ForumBankSlot::SetupForumTileAsEmpty() {
  Reveal->GetNode().SetActive(false);
  Tile->SetupAsEmpty();
}

void ForumBankSlot::SetupForumTileAsUnrevealed() {
  Reveal->GetNode().SetActive(true);
  Tile->SetupAsUnrevealed();
}

}  // namespace game
