#pragma once

#include "game/gameplay/cards/hand/OverlayBackground.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A panel with a large forum tile over the dimmed game: what it does, with which card, and whether the player keeps it
/// after use.
class TilesDetailsPanel : public engine::Component {
public:
  engine::Ref<ForumTileView> Tile;
  engine::Ref<engine::Label> Description, Playability, RelatedCard;
  engine::Ref<OverlayBackground> Background;

  void Setup(const ForumTile& tile);
  void Show();
  void Hide();
  bool IsVisible() const { return GetNode().IsActive(); }
};

/// Adds the panel in the middle of the screen. This width is left free at the right end.
TilesDetailsPanel& AddTilesDetailsPanel(engine::Node& screen, float freeWidth);

}  // namespace game
