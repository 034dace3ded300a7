#pragma once

#include "game/rules/forum/HouseBuildingTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

/// A house in a salt city, the dearest, for a tool only.
class MarcusSystem : public HouseBuildingTile<ForumTileType::Marcus, BuildOnceInSaltCityPayingOnlyToolTag> {
public:
  /// One cost for each house, in the order of the chosen cities.
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost, const std::vector<Entity>& chosenCities) const;
};

}  // namespace game
