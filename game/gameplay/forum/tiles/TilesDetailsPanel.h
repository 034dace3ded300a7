#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A forum tile in large: what it does, with which card, and whether it stays.
class TilesDetailsPanel : public engine::Component {
public:
  engine::Ref<ForumTileView> Tile;
  engine::Ref<engine::Node> Sheet;
  engine::Ref<engine::Label> Description, Playability, RelatedCard;
  /// Only for a tile that can be played now. The button for Confirm does the same.
  engine::Ref<engine::Button> Play;
  /// A click beside the sheet puts the tile away, too.
  engine::Ref<engine::Button> Back, Background;

  void Setup(const ForumTile& tile, bool isPlayable);
  void Show() { GetNode().SetActive(true); }
  void Hide() { GetNode().SetActive(false); }
  bool IsVisible() const { return GetNode().IsActive(); }
};

TilesDetailsPanel& AddTilesDetailsPanel(engine::Node& screen);

}  // namespace game
