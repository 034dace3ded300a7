#pragma once

#include "game/rules/forum/HouseBuildingTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

/// Houses without paying bricks.
class MamiliusSystem : public HouseBuildingTile<ForumTileType::Mamilius, BuildAnyWithoutPayingBricksTag> {
public:
  /// One cost for each house.
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost) const;
};

}  // namespace game
