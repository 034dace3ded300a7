#pragma once

#include <vector>

#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window where the first forum tile is chosen.
class ISelectStartingForumTilesController : public ViewController {
public:
  struct StandIn;

  engine::Event<void(Entity tile)> OnForumTileSelected;

  /// Shows the tiles to choose from. Returns an error if their number differs from that of the places in the window.
  virtual ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>& tiles) = 0;
  virtual ForumTileType CurrentSelectedTileType() const = 0;
  virtual Entity CurrentSelectedTileEntity() const = 0;
};

struct ISelectStartingForumTilesController::StandIn : ISelectStartingForumTilesController {
  ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>&) override { return ActionStatus::OK; }
  ForumTileType CurrentSelectedTileType() const override { return ForumTileType::NoType; }
  Entity CurrentSelectedTileEntity() const override { return {}; }
};

}  // namespace game
