/*
 * Settles a price in coins from two purses, the player's own first and then his partner's for what
 * is lacking. Judge compares the price with both purses together; apply splits it and notes the
 * partner's part on the action, so that revert can give each his own coins back. The same purse
 * reading serves forecasts, which subtract what pending actions will still cost.
 */
#include "game/rules/goods/PayCoinsSystem.h"

#include <algorithm>

#include "game/rules/forum/PubliusTileSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void PayCoinsSystem::OnCreate() {
  currentActionSystem = &GetWorld().GetSystem<CurrentActionSystem>();
  playersSystem = &GetWorld().GetSystem<PlayersSystem>();
}

Entity PayCoinsSystem::CreatePayCoinsExpected(int32_t playerId, int32_t coinsCount) {
  return currentActionSystem->CreateExpected(playerId, ActionSkippability::CanBeSkipped, PayCoinsE{coinsCount});
}

bool PayCoinsSystem::PlayerHaveEnoughCoins(int32_t playerId, int32_t coinsCost) const {
  return coinsOf(playerId) + coinsOf(playersSystem->GetPartnersId(playerId)) >= coinsCost;
}

int32_t PayCoinsSystem::GetOwedCoins(int32_t playerId) const {
  const auto& world = GetWorld();
  const auto& timeline = world.GetSystem<TimelineSystem>();
  int32_t coins = 0;
  for (const Entity payment : timeline.GetExpectedEntitiesOfType<PayCoinsE>(playerId)) {
    coins += world.Get<PayCoinsE>(payment).CoinsQuantity;
  }
  for (const Entity purchase : timeline.GetExpectedEntitiesOfType<BuyColonistE>(playerId)) {
    // A pending purchase counts with the alternative cost if it carries the tag; without the tag
    // it adds nothing here.
    if (world.Has<AlternativeCostTag>(purchase)) coins += PubliusTileSystem::AlternativeCosts;
  }
  return coins;
}

int32_t PayCoinsSystem::GetFreeCoins(int32_t playerId) const {
  const int32_t own = coinsOf(playerId);
  // With 3 own coins, 10 of the partner and 4 owed, 9 would be left, but the result is capped at
  // the own 3. With 5, 2 and 4 it is 3. Debts above the joint sum give 0.
  return std::clamp(own + coinsOf(playersSystem->GetPartnersId(playerId)) - GetOwedCoins(playerId), 0, own);
}

ActionStatus PayCoinsSystem::judge(Entity action) {
  const auto& world = GetWorld();
  return PlayerHaveEnoughCoins(world.Get<PlayerID>(action).Value, world.Get<PayCoinsE>(action).CoinsQuantity)
             ? ActionStatus::OK
             : ActionStatus::PlayerHasNotEnoughCoins;
}

void PayCoinsSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const int32_t price = world.Get<PayCoinsE>(action).CoinsQuantity;
  // Must be worked out before the player's coins change. For a price of 5 and 3 own coins the
  // share is 2, so the player changes by 2 - 5 = -3 and the partner by -2.
  const int32_t partnersShare = std::max(price - coinsOf(player), 0);
  playersSystem->ChangeCoinsValue(player, partnersShare - price);
  if (partnersShare == 0) return;
  playersSystem->ChangeCoinsValue(playersSystem->GetPartnersId(player), -partnersShare);
  // Once the coins have moved, the split can't be derived from the purses again, so revert depends
  // on this record. If it is absent, revert takes the share as 0.
  world.GetSystem<AddAndRemoveComponentsSystem>().AddComponent<PartnerPayCoinsE>(action, action, true);
  world.Set(action, PartnerPayCoinsE{partnersShare});
}

void PayCoinsSystem::revert(Entity action) {
  const auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const int32_t partnersShare =
      world.Has<PartnerPayCoinsE>(action) ? world.Get<PartnerPayCoinsE>(action).CoinsQuantity : 0;
  playersSystem->ChangeCoinsValue(player, world.Get<PayCoinsE>(action).CoinsQuantity - partnersShare);
  playersSystem->ChangeCoinsValue(playersSystem->GetPartnersId(player), partnersShare);
}

int32_t PayCoinsSystem::coinsOf(int32_t playerId) const {
  const Entity player = playersSystem->GetPlayerEntityWithID(playerId);
  return GetWorld().Has<Coins>(player) ? GetWorld().Get<Coins>(player).Value : 0;
}

}  // namespace game
