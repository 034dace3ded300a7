#pragma once

#include "engine/motion/Motion.h"
#include "engine/scene/ItemList.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

class TilesDetailsPanel;

/// The tiles of the player at the edge of the screen. Those that can be played now come first, on a bright ground. A
/// click shows a tile in large; the main buttons then serve it.
class ForumPanelViewController : public engine::Component, public IForumPanelViewController {
public:
  // Its parts.
  engine::Ref<engine::Node> TilesThatCanBeUsedContainer;
  engine::ItemList<ForumTileView> TilesThatCanBeUsed, OtherTiles;
  engine::Ref<TilesDetailsPanel> Details;
  /// Around the tiles.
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
  /// They have worked by themselves, and the player has yet to read it.
  std::vector<ForumTileType> helpers;
  engine::RoutineHandle telling;
  bool isCalling = false;
};

/// Puts the player's tiles on the screen of a game.
void AddForumPanel(engine::Node& screen);

}  // namespace game
