#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Appius Arcadius: colonists move one step further. PlayersSystem and FishMarketSystem add this step.
/// The records that this system leaves on the owner's actions are only for the game's log.
class AppiusArcadiusSystem : public AutomaticTile<ForumTileType::AppiusArcadius> {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
};

}  // namespace game
