#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A panel with a large forum tile: what it does, with which card, and whether the player keeps it after use.
class TilesDetailsPanel : public engine::Component {
public:
  engine::Ref<ForumTileView> Tile;
  engine::Ref<engine::Label> Description, Playability, RelatedCard;
  /// The area around the sheet. A click there closes the panel.
  engine::Ref<engine::Button> Background;

  void Setup(const ForumTile& tile);
  void Show() { GetNode().SetActive(true); }
  void Hide() { GetNode().SetActive(false); }
  bool IsVisible() const { return GetNode().IsActive(); }
};

/// Adds the panel in the middle of the screen. This width is left free at the right end.
TilesDetailsPanel& AddTilesDetailsPanel(engine::Node& screen, float freeWidth);

}  // namespace game
