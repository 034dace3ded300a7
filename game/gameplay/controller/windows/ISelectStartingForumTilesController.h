#pragma once

#include <vector>

#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window where the first forum tile is chosen.
class ISelectStartingForumTilesController : public ViewController {
public:
  engine::Event<void(Entity tile)> OnForumTileSelected;

  void Refresh(bool /*animating*/) override {}
  /// OK where there are as many tiles as places for them.
  virtual ActionStatus SetupSelectableForumTiles(const std::vector<ForumTileType>& /*tiles*/) {
    return ActionStatus::OK;
  }
  virtual ForumTileType CurrentSelectedTileType() const { return ForumTileType::NoType; }
  virtual Entity CurrentSelectedTileEntity() const { return {}; }
};

}  // namespace game
