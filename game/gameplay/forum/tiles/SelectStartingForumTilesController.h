#pragma once

#include <vector>

#include "game/gameplay/controller/windows/ISelectStartingForumTilesController.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// The window at the beginning of a game, in which each player keeps one of two patricians.
class SelectStartingForumTilesController : public ISelectStartingForumTilesController {
public:
  // Parts, which are set when the view is built.
  std::vector<engine::Ref<ForumTileView>> Slots;
  /// What the selected tile does. Without a selection, it tells the player to select one.
  engine::Ref<engine::Label> Description;

  ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>& tiles) override;
  ForumTileType CurrentSelectedTileType() const override;
  Entity CurrentSelectedTileEntity() const override { return selected; }
  UnconfirmedChoice GetChoice() const override { return {.Things = {selected}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void OnCreated() override;

private:
  void select(Entity tile);

  Entity selected;
};

void AddStartingForumTiles(engine::Node& screen);

}  // namespace game
