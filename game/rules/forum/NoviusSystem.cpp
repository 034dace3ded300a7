#include "game/rules/forum/NoviusSystem.h"

#include <algorithm>

#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

std::vector<Entity> NoviusSystem::createActions(int32_t playerId) {
  auto& world = GetWorld();
  const auto cities =
      world.GetSystem<CitiesSystem>().GetCitiesWihoutAHouseOfPlayerWithGivenGood(playerId, GoodType::BRICK);
  const Entity building =
      world.GetSystem<BuildHousesSystem>().CreateBuildHousesExpected(playerId, cities, 1, PersonalityType::NoType);
  world.Add<FreeHouseBuildingTag>(building);
  return {building};
}

void NoviusSystem::LowerCost(Entity actionEntity, std::vector<CostData>& cost) const {
  if (GetWorld().Has<FreeHouseBuildingTag>(actionEntity)) std::ranges::fill(cost, CostData{});
}

}  // namespace game
