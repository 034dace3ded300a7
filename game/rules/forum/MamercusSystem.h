#pragma once

#include "game/rules/forum/HouseBuildingTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

/// One house, the dearest, without paying its coins.
class MamercusSystem : public HouseBuildingTile<ForumTileType::Mamercus, BuildOneHouseWithoutPayingCoinsTag> {
public:
  /// One cost for each house.
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost) const;
};

}  // namespace game
