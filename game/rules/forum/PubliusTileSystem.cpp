#include "game/rules/forum/PubliusTileSystem.h"

#include <algorithm>
#include <iterator>

#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/model/Actions.h"

namespace game {

bool PubliusTileSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  return GetWorld().GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(playerId, AlternativeCosts);
}

std::vector<Entity> PubliusTileSystem::createActions(int32_t playerId) {
  auto& world = GetWorld();
  const auto& cities = world.GetSystem<CitiesSystem>();
  auto places = cities.GetAllCitiesWithHouseOfPlayer(playerId);
  std::ranges::copy(cities.GetStartingCities(), std::back_inserter(places));
  const Entity purchase =
      world.GetSystem<BuyColonistSystem>().CreateBuyColonistExpected(playerId, places, PersonalityType::NoType, false);
  world.Add<AlternativeCostTag>(purchase);
  return {purchase};
}

bool PubliusTileSystem::IsExceptedPublius(Entity entityExcepted) const {
  return GetWorld().Has<AlternativeCostTag>(entityExcepted);
}

}  // namespace game
