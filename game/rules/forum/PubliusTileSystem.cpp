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

bool PubliusTileSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  const auto& recruiting = GetWorld().GetSystem<BuyColonistSystem>();
  const auto& payments = GetWorld().GetSystem<PayCoinsSystem>();
  return payments.PlayerHaveEnoughCoins(playerId, payments.GetOwedCoins(playerId) + AlternativeCosts) &&
         std::ranges::any_of(placesFor(playerId), [&](Entity place) {
           return recruiting.GetColonistsFor(playerId, place) != ColonistType::NoType;
         });
}

/// Whether the tile is offered. This isn't the case while the player still has to place a colonist of the fish market,
/// because the tile could take the last colonist from his storehouse.
bool PubliusTileSystem::BringsAnything(int32_t playerId) const {
  const auto recruits = GetWorld().GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<BuyColonistE>(playerId);
  return std::ranges::none_of(recruits, [&](Entity recruit) { return GetWorld().Has<FishMarketSourceTag>(recruit); });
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
