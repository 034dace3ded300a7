#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// The window in which the player chooses his first forum tile.
class ISelectStartingForumTilesController : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void(Entity tile)> OnForumTileSelected;

  /// Shows the tiles to choose from. Returns an error if the window doesn't have exactly as many places as there are
  /// tiles.
  virtual ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>& tiles) = 0;
  virtual ForumTileType CurrentSelectedTileType() const = 0;
  virtual Entity CurrentSelectedTileEntity() const = 0;
};

struct ISelectStartingForumTilesController::StandIn : ChoiceWindowStandIn<ISelectStartingForumTilesController> {
  ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>&) override { return ActionStatus::OK; }
  ForumTileType CurrentSelectedTileType() const override { return ForumTileType::NoType; }
  Entity CurrentSelectedTileEntity() const override { return {}; }
};

}  // namespace game
