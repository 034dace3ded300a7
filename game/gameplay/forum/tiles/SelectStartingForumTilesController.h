#pragma once

#include <vector>

#include "game/gameplay/controller/windows/ISelectStartingForumTilesController.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// The window at the beginning of a game, in which each player keeps one of two patricians.
class SelectStartingForumTilesController : public ISelectStartingForumTilesController {
public:
  struct Slot {
    engine::Ref<ForumTileView> Tile;
    engine::Ref<engine::Label> Description;
  };
  std::vector<Slot> Slots;

  ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>& tiles) override;
  ForumTileType CurrentSelectedTileType() const override;
  Entity CurrentSelectedTileEntity() const override { return selected; }

protected:
  void OnCreated() override;

private:
  void select(Entity tile);

  Entity selected;
};

void AddStartingForumTiles(engine::Node& screen);

}  // namespace game
