#pragma once

#include "game/rules/forum/HouseBuildingTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

/// The forum tile Mamilius: houses cost no bricks.
class MamiliusSystem : public HouseBuildingTile<ForumTileType::Mamilius, BuildAnyWithoutPayingBricksTag> {
public:
  /// Applies the tile to the prices of houses. `cost` holds one entry for each house.
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost) const;
};

}  // namespace game
