#pragma once

#include "engine/scene/ItemList.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

class TilesDetailsPanel;
class TilesSwitch;

/// The player's forum tiles, in a strip that the switch in his panel slides in and out. Its rows are the tiles that can
/// be played now, the other patricians, and the other citizens. A click shows the details of a tile; the main buttons
/// then play the tile or put it away.
class ForumPanelViewController : public engine::Element, public IForumPanelViewController {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::Node> Strip;
  /// The row of the tiles that can be played, with its label.
  engine::Ref<engine::Node> TilesThatCanBeUsedContainer;
  engine::ItemList<ForumTileView> TilesThatCanBeUsed, PatriciusTiles, CitizensTiles;
  engine::Ref<TilesDetailsPanel> Details;

  void Refresh() override;
  Entity SelectedTile() const override { return selected; }
  void SelectTile(Entity tile) override;
  void ResetSelectedTile() override { SelectTile({}); }
  bool IsVisible() const { return isVisible; }
  void SwitchTilesView(bool visible) override;
  void HideForumTilesPanel() override;
  void PlayConfirmParticles() override;
  void SetParticlesVisible(bool visible) override;
  engine::Ticket AnimateGainTileForNonLocal(Entity tile) override;
  engine::Ticket AnimatePlayTileForNonLocal(const std::vector<Entity>& tiles) override;

protected:
  void OnCreated() override;

private:
  void show(engine::ItemList<ForumTileView>& row, const std::vector<Entity>& tiles);
  void showDetails();
  void slide();
  TilesSwitch* findSwitch() const;
  engine::Ticket present(const std::vector<Entity>& tiles, bool isGain);
  engine::Routine fly(std::vector<Entity> tiles, bool isGain, engine::Ticket end);

  Entity selected;
  /// The player whose tiles are shown. -1 before the first refresh.
  int32_t shownPlayer = -1;
  bool isVisible = false;
};

/// Adds the panel of the player's tiles to the screen of a game.
void AddForumPanel(engine::Node& screen);

}  // namespace game
