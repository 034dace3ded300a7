#include "game/rules/goods/SellSystem.h"

#include <algorithm>

#include "game/rules/board/GoodsSystem.h"
#include "game/rules/forum/GaiusMarcellusSystem.h"
#include "game/rules/forum/MinusDenariusSystem.h"
#include "game/rules/forum/VitusMarcellusSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SellSystem::CreateSellExpected(int32_t playerId, GoodType goodType, int32_t maxToSell,
                                      PersonalityType sourcePersonality) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, SellE{goodType, maxToSell});
  if (sourcePersonality != PersonalityType::NoType) world.Put(expected, PersonalitySource{sourcePersonality});
  return expected;
}

ActionStatus SellSystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t quantity = world.Get<SellA>(action).GoodQuantity;
  const auto [good, most] = world.Get<SellE>(action);
  if (quantity < 0 || (most != -1 && quantity > most)) return ActionStatus::CannotSellThisMuchGood;

  // Salt can be paid in place of the sold good.
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(world.Get<PlayerID>(action).Value);
  int32_t owned = storehouses.GetGoodCount(storehouse, good);
  if (good != GoodType::SALT) owned += storehouses.GetGoodCount(storehouse, GoodType::SALT);
  return quantity <= owned ? ActionStatus::OK : ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood;
}

int32_t SellSystem::GetProceeds(Entity sale, int32_t quantity) const {
  auto& world = GetWorld();
  const GoodType good = world.Get<SellE>(sale).GoodType;
  int32_t coins = quantity * world.GetSystem<GoodsSystem>().GetValueForGood(world.Get<PlayerID>(sale).Value, good);
  coins = world.GetSystem<GaiusMarcellusSystem>().GreatenCoinsCountIfNeeded(sale, coins, quantity);
  coins = world.GetSystem<VitusMarcellusSystem>().GreatenCoinsCountIfNeeded(sale, coins, quantity, good);
  // The tile Minus Denarius could lower the proceeds below zero.
  return std::max(world.GetSystem<MinusDenariusSystem>().DecreaseCoinsCountIfNeeded(sale, coins, quantity), 0);
}

void SellSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const GoodTypeWithQuantity sold = {world.Get<SellE>(action).GoodType, world.Get<SellA>(action).GoodQuantity};
  auto next = world.GetSystem<TimelineSystem>().After(action);
  next.Add(world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, GetProceeds(action, sold.Quantity)));
  next.Add(world.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(player, sold));
}

}  // namespace game
