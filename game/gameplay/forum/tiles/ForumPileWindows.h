#pragma once

#include <vector>

#include "engine/scene/ItemList.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/windows/manager/ViewController.h"

namespace game {

class ReadableGame;

/// Nothing lies in the forum before everybody has chosen his first tile.
bool IsForumOpen(const ReadableGame& model);
/// They lie face up on the discard pile.
std::vector<Entity> PlayedCitizens(const ReadableGame& model);

/// Shows the tiles of a pile, citizens and patricians apart. A click on one tells what it does.
class ForumPileWindow : public ViewController {
public:
  struct Group {
    ForumTilePlayability Playability;
    /// With its heading.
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

/// What is still to come. Its order says nothing about when.
class ForumDrawpileViewController : public ForumPileWindow {
protected:
  std::vector<Entity> tiles(const ReadableGame& model) const override;
};

/// Citizens that were played.
class ForumDiscardViewController : public ForumPileWindow {
protected:
  std::vector<Entity> tiles(const ReadableGame& model) const override;
};

}  // namespace game
