#include "game/rules/forum/PubliusTileSystem.h"

#include <algorithm>
#include <iterator>

#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

/// The tile has to wait while the player still has to place a colonist of the fish market, because it could take the
/// last colonist from his storehouse.
bool PubliusTileSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  const auto recruits = GetWorld().GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<BuyColonistE>(playerId);
  const bool mustRecruit =
      std::ranges::any_of(recruits, [&](Entity recruit) { return GetWorld().Has<FishMarketSourceTag>(recruit); });
  const auto& recruiting = GetWorld().GetSystem<BuyColonistSystem>();
  const auto& payments = GetWorld().GetSystem<PayCoinsSystem>();
  return !mustRecruit && payments.PlayerHaveEnoughCoins(playerId, payments.GetOwedCoins(playerId) + AlternativeCosts) &&
         std::ranges::any_of(placesFor(playerId), [&](Entity place) {
           return recruiting.GetColonistsFor(playerId, place) != ColonistType::NoType;
         });
}

std::vector<Entity> PubliusTileSystem::placesFor(int32_t playerId) const {
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  auto places = cities.GetAllCitiesWithHouseOfPlayer(playerId);
  std::ranges::copy(cities.GetStartingCities(), std::back_inserter(places));
  return places;
}

std::vector<Entity> PubliusTileSystem::createActions(int32_t playerId) {
  auto& world = GetWorld();
  const Entity purchase = world.GetSystem<BuyColonistSystem>().CreateBuyColonistExpected(
      playerId, placesFor(playerId), PersonalityType::NoType, false);
  world.Add<AlternativeCostTag>(purchase);
  return {purchase};
}

bool PubliusTileSystem::IsExceptedPublius(Entity entityExcepted) const {
  return GetWorld().Has<AlternativeCostTag>(entityExcepted);
}

}  // namespace game
