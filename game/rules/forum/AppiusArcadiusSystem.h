#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// Colonists move one step further. The rules of movement ask who owns the tile; it only notes on each action that it
/// counts.
class AppiusArcadiusSystem : public AutomaticTile<ForumTileType::AppiusArcadius> {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
};

}  // namespace game
