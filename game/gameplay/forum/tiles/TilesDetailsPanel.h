#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A panel with a large forum tile: what it does, with which card, and whether the player keeps it after use.
class TilesDetailsPanel : public engine::Component {
public:
  engine::Ref<ForumTileView> Tile;
  engine::Ref<engine::Node> Sheet;
  engine::Ref<engine::Label> Description, Playability, RelatedCard;
  /// The button that plays the tile, as the main button Confirm does. It is only visible if the tile can be played now.
  engine::Ref<engine::Button> Play;
  /// Two ways to close the panel: a button, and a click beside the sheet.
  engine::Ref<engine::Button> Back, Background;

  void Setup(const ForumTile& tile, bool isPlayable);
  void Show() { GetNode().SetActive(true); }
  void Hide() { GetNode().SetActive(false); }
  bool IsVisible() const { return GetNode().IsActive(); }
};

TilesDetailsPanel& AddTilesDetailsPanel(engine::Node& screen);

}  // namespace game
