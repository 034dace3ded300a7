#pragma once

#include <vector>

#include "engine/scene/ItemList.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/windows/manager/ViewController.h"

namespace game {

class ReadableGame;

/// Whether tiles are on offer in the forum. That begins when all players have chosen their first tile.
bool IsForumOpen(const ReadableGame& model);
/// The citizens on the discard pile, which were played and lie face up.
std::vector<Entity> PlayedCitizens(const ReadableGame& model);

/// Base of the windows that show all tiles of a pile, separated into citizens and patricians. A click on a tile shows
/// its description.
class ForumPileWindow : public ViewController {
public:
  struct Group {
    ForumTilePlayability Playability;
    /// The parent of the tiles and their heading.
    engine::Ref<engine::Node> Whole;
    engine::ItemList<ForumTileView> Tiles;
  };
  std::vector<Group> Groups;
  engine::Ref<engine::Label> SelectedTileDescription;

  void Open(bool animating) override;
  void Refresh() override;
  void SetForumTileInformationWindow(ForumTileView& tile);

protected:
  virtual std::vector<Entity> tiles(const ReadableGame& model) const = 0;

private:
  void showSelection();

  Entity selected;
};

/// The window of the draw pile. The tiles are sorted, so that their order doesn't give away which comes next.
class ForumDrawpileViewController : public ForumPileWindow {
protected:
  std::vector<Entity> tiles(const ReadableGame& model) const override;
};

/// The window of the discard pile, with the citizens that were played.
class ForumDiscardViewController : public ForumPileWindow {
protected:
  std::vector<Entity> tiles(const ReadableGame& model) const override;
};

}  // namespace game
