/*
 * Lets a player pick which good he will pay, without taking anything from him yet. Judge checks
 * the pick against the offered list and the storehouse; apply then queues a PayGoodsSystem payment
 * of one unit, and that action removes the good.
 */
#include "game/rules/goods/SelectGoodFromListToPaySystem.h"

#include <algorithm>

#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SelectGoodFromListToPaySystem::CreateNewSelectGoodFromListEntity(int32_t playerId,
                                                                        const std::vector<GoodType>& goods) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected<SelectGoodFromListToPayE>(
      playerId, ActionSkippability::CantBeSkipped, goods);
}

ActionStatus SelectGoodFromListToPaySystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto offered = world.GetBuffer<SelectGoodFromListToPayE>(action);
  const GoodType good = world.Get<SelectGoodFromListToPayA>(action).SelectedGood;
  // Salt can replace every good, even if the list doesn't contain it.
  if (good != GoodType::SALT &&
      std::ranges::find(offered, good, &SelectGoodFromListToPayE::GoodType) == offered.end()) {
    return ActionStatus::GoodTypeDoesNotMatch;
  }
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(world.Get<PlayerID>(action).Value);
  // Tested already at the choice, because the payment that follows can't be skipped, and a player
  // without the good would be stuck with it.
  return storehouses.CanFullfillCost(storehouse, std::vector{GoodTypeWithQuantity{good, 1}})
             ? ActionStatus::OK
             : ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood;
}

void SelectGoodFromListToPaySystem::apply(Entity action) {
  auto& world = GetWorld();
  const GoodTypeWithQuantity price = {world.Get<SelectGoodFromListToPayA>(action).SelectedGood, 1};
  // The picked type becomes the price. If salt was picked, the price is 1 salt, which
  // PayGoodsSystem accepts in salt alone.
  world.GetSystem<TimelineSystem>().After(action).Add(
      world.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(world.Get<PlayerID>(action).Value, price));
}

}  // namespace game
