#include "game/rules/board/BuyColonistSystem.h"

#include <algorithm>

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/ConfirmBuyColonistSystem.h"
#include "game/rules/forum/PubliusTileSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity BuyColonistSystem::CreateBuyColonistExpected(int32_t playerId, const std::vector<Entity>& legalPlaces,
                                                    PersonalityType sourcePersonality, bool canBeSkipped) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, canBeSkipped ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped,
      PersonalitySource{sourcePersonality});
  const auto offered = world.AddBuffer<BuyColonistE>(expected);
  for (const Entity place : legalPlaces) offered.Add({place});
  return expected;
}

std::vector<GoodTypeWithQuantity> BuyColonistSystem::GetCostForPlacingColonist() {
  return {{GoodType::FOOD, 1}, {GoodType::TOOL, 1}};
}

ActionStatus BuyColonistSystem::CanPlayerAffordToPlaceNewColonist(Entity expectedEntity, ColonistType colonistType,
                                                                  int32_t playerId, int32_t colonistsCount) const {
  auto& world = GetWorld();
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  const auto [land, sea] = world.Get<ColonistsCount>(storehouse);
  const bool inStore = (Includes(colonistType, ColonistType::LandColonist) && land > 0) ||
                       (Includes(colonistType, ColonistType::SeaColonist) && sea > 0);
  if (!inStore) return ActionStatus::PlayerHasNoColonists;

  const bool paysCoins = world.Has<AlternativeCostTag>(expectedEntity);
  const bool fromFishMarket = world.Has<FishMarketSourceTag>(expectedEntity);
  if (colonistsCount > 1 && (paysCoins || fromFishMarket)) return ActionStatus::PlayerHasNoColonists;
  if (paysCoins) {
    return world.GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(playerId, PubliusTileSystem::AlternativeCosts)
               ? ActionStatus::OK
               : ActionStatus::PlayerHasNotEnoughCoins;
  }
  if (fromFishMarket) return ActionStatus::OK;
  auto cost = GetCostForPlacingColonist();
  for (auto& good : cost) good.Quantity *= std::max(colonistsCount, 1);
  return storehouses.CanFullfillCost(storehouse, cost) ? ActionStatus::OK : ActionStatus::NotEnoughGoods;
}

ColonistType BuyColonistSystem::GetColonistsFor(int32_t playerId, Entity place) const {
  auto& world = GetWorld();
  const auto stock =
      world.Get<ColonistsCount>(world.GetSystem<StorehouseSystem>().GetStorehouseEntityWithPlayerID(playerId));
  const auto& holders = world.GetSystem<ColonistHolderSystem>();
  const bool land = stock.LandColonistsCount > 0 && holders.HasHolderOfType(place, ColonistType::LandColonist);
  const bool sea = stock.SeaColonistsCount > 0 && holders.HasHolderOfType(place, ColonistType::SeaColonist);
  if (land && sea) return ColonistType::SeaAndLandColonist;
  return land ? ColonistType::LandColonist : sea ? ColonistType::SeaColonist : ColonistType::NoType;
}

std::vector<BuyColonistA> BuyColonistSystem::GetLastBoughtColonists(bool ignorePubliusColonist) const {
  auto& world = GetWorld();
  std::vector<BuyColonistA> bought;
  const int32_t player = world.GetSystem<CurrentActionSystem>().GetCurrentPlayerId();
  // The search goes back to the player's last choice of a personality, or to the beginning of his part of his partner's
  // card, but never beyond the end of his previous turn: the fish market can grant a colonist before both.
  for (const Entity action :
       world.GetSystem<TimelineSystem>()
           .GetAllDoneEntitiesOfTypeTillAnotherAction<BuyColonistA, SelectPersonalityA, StartTurnAsAPartnerA,
                                                      ConfirmEndTurnA>(player)) {
    if (ignorePubliusColonist && world.Has<AlternativeCostTag>(action)) continue;
    bought.insert(bought.begin(), world.Get<BuyColonistA>(action));
  }
  return bought;
}

ActionStatus BuyColonistSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto [place, colonistType] = world.Get<BuyColonistA>(action);
  const auto offered = world.GetBuffer<BuyColonistE>(action);
  if (std::ranges::find(offered, place, &BuyColonistE::LegalPlace) == offered.end() ||
      !world.GetSystem<ColonistHolderSystem>().HasHolderOfType(place, colonistType)) {
    return ActionStatus::IllegalPlaceForAColonist;
  }
  return CanPlayerAffordToPlaceNewColonist(action, colonistType, world.Get<PlayerID>(action).Value, 1);
}

void BuyColonistSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& storehouses = world.GetSystem<StorehouseSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto [place, colonistType] = world.Get<BuyColonistA>(action);
  storehouses.RemoveColonist(action, storehouses.GetStorehouseEntityWithPlayerID(player), colonistType, true);
  world.GetSystem<ColonistHolderSystem>().ChangeColonistsCount(action, player, colonistType, 1, place, true);

  auto next = world.GetSystem<TimelineSystem>().After(action);
  const bool paysCoins = world.Has<AlternativeCostTag>(action);
  const bool fromFishMarket = world.Has<FishMarketSourceTag>(action);
  if (!fromFishMarket && paysCoins) {
    next.Add(world.GetSystem<PayCoinsSystem>().CreatePayCoinsExpected(player, PubliusTileSystem::AlternativeCosts));
  } else if (!fromFishMarket) {
    for (const auto& good : GetCostForPlacingColonist()) {
      next.Add(world.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(player, good));
    }
  }

  const PersonalityType source = world.GetSystem<SourcesSystem>().GetPersonalitySource(action);
  if (source == PersonalityType::Colonist) {
    std::vector<Entity> places;
    for (const auto& [legalPlace] : world.GetBuffer<BuyColonistE>(action)) places.push_back(legalPlace);
    next.Add(CreateBuyColonistExpected(player, places, source, true));
    return;
  }
  const Entity confirmation = world.GetSystem<ConfirmBuyColonistSystem>().CreateConfirmBuyColonistsExpected(player);
  if (source != PersonalityType::Tribune && paysCoins) world.Add<AlternativeCostTag>(confirmation);
  if (source != PersonalityType::Tribune && fromFishMarket) world.Add<FishMarketSourceTag>(confirmation);
  next.Add(confirmation);
}

}  // namespace game
