#pragma once

#include "game/rules/forum/HouseBuildingTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

/// The forum tile Mamercus: the most expensive of the new houses costs no coins.
class MamercusSystem : public HouseBuildingTile<ForumTileType::Mamercus, BuildOneHouseWithoutPayingCoinsTag> {
public:
  /// Applies the tile to the prices of houses. `cost` holds one entry for each house.
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost) const;
};

}  // namespace game
