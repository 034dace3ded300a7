#pragma once

#include "engine/motion/Motion.h"
#include "engine/scene/ItemList.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

class TilesDetailsPanel;

/// The player's forum tiles at the edge of the screen. Tiles that can be played now come first, on a bright background.
/// A click shows the details of a tile; the main buttons then play the tile or put it away.
class ForumPanelViewController : public engine::Component, public IForumPanelViewController {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::Node> TilesThatCanBeUsedContainer;
  engine::ItemList<ForumTileView> TilesThatCanBeUsed, OtherTiles;
  engine::Ref<TilesDetailsPanel> Details;
  /// The pulsing frame around the tiles.
  engine::Ref<engine::Graphic> Attention;

  void Refresh() override;
  Entity SelectedTile() const override { return selected; }
  void SelectTile(Entity tile) override;
  void ResetSelectedTile() override { SelectTile({}); }
  void ShowHelp(const std::vector<ForumTileType>& tiles) override;
  void PlayConfirmParticles() override;
  void SetParticlesVisible(bool visible) override;
  engine::Ticket AnimateGainTileForNonLocal(Entity tile) override;
  engine::Ticket AnimatePlayTileForNonLocal(const std::vector<Entity>& tiles) override;

protected:
  void OnCreated() override;

private:
  void showDetails();
  ForumTileView* find(ForumTileType tile) const;
  engine::Routine tellOfHelp();
  engine::Ticket present(const std::vector<Entity>& tiles, bool isGain);
  engine::Routine fly(std::vector<Entity> tiles, bool isGain, engine::Ticket end);

  Entity selected;
  engine::Motion attention;
  /// Tiles that have taken effect by themselves, and of which the player hasn't been told yet.
  std::vector<ForumTileType> helpers;
  engine::RoutineHandle telling;
  bool isCalling = false;
};

/// Adds the panel of the player's tiles to the screen of a game.
void AddForumPanel(engine::Node& screen);

}  // namespace game
