#include "game/rules/goods/BuySystem.h"

#include "game/rules/board/GoodsSystem.h"
#include "game/rules/forum/FaustusMarcellusSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity BuySystem::CreateBuyExpected(int32_t playerId, GoodType goodType, int32_t maxToBuy,
                                    PersonalityType sourcePersonalityType) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, BuyE{goodType, maxToBuy});
  if (sourcePersonalityType != PersonalityType::NoType) world.Put(expected, PersonalitySource{sourcePersonalityType});
  return expected;
}

int32_t BuySystem::GetPrice(Entity purchase, int32_t quantity) const {
  auto& world = GetWorld();
  const GoodType good = world.Get<BuyE>(purchase).GoodType;
  const int32_t value = world.GetSystem<GoodsSystem>().GetValueForGood(world.Get<PlayerID>(purchase).Value, good);
  return world.GetSystem<FaustusMarcellusSystem>().GetLoweredCostIfNeeded(purchase, value * quantity, good);
}

ActionStatus BuySystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t quantity = world.Get<BuyA>(action).Quantity;
  const int32_t most = world.Get<BuyE>(action).MaxGoodsToBuy;
  if (quantity < 0 || (most != -1 && quantity > most)) return ActionStatus::CannotBuyThisMuchGood;

  // Each bought good needs a free slot. Fish don't share slots here.
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  if (storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(player)) < quantity) {
    return ActionStatus::NoSpaceLeftInStorehouse;
  }
  return world.GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(player, GetPrice(action, quantity))
             ? ActionStatus::OK
             : ActionStatus::PlayerHasNotEnoughCoins;
}

void BuySystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const GoodTypeWithQuantity bought = {world.Get<BuyE>(action).GoodType, world.Get<BuyA>(action).Quantity};
  auto next = world.GetSystem<TimelineSystem>().After(action);
  next.Add(world.GetSystem<PayCoinsSystem>().CreatePayCoinsExpected(player, GetPrice(action, bought.Quantity)));
  next.Add(world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(player, bought, PersonalityType::NoType));
}

}  // namespace game
