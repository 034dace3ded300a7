#pragma once

#include "game/rules/forum/HouseBuildingTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

/// The forum tile Marcus: the most expensive of the new houses in salt cities costs only a tool.
class MarcusSystem : public HouseBuildingTile<ForumTileType::Marcus, BuildOnceInSaltCityPayingOnlyToolTag> {
public:
  /// Applies the tile to the prices of houses. `cost` holds one entry for each house, in the order of the chosen
  /// cities.
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost, const std::vector<Entity>& chosenCities) const;
};

}  // namespace game
