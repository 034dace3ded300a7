/*
 * Lets a player settle a price in goods with an answer of his own making, in which other goods may
 * stand in for ANY and salt for what is lacking. Judge first compares the answer with the expected
 * price and then with the storehouse. Apply and revert both work on the answer, not on the price,
 * so the goods that are put back are the ones that were taken out.
 */
#include "game/rules/goods/PayGoodsSystem.h"

#include "game/rules/goods/GoodsLists.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {
namespace {

/// Checks that the given goods are exactly the price, neither more nor less.
ActionStatus match(const GoodsArray& asked, const GoodsArray& given) {
  constexpr size_t Salt = EnumsLogic::ToIndex(GoodType::SALT);
  constexpr size_t Fish = EnumsLogic::ToIndex(GoodType::FISH);
  constexpr size_t Any = EnumsLogic::ToIndex(GoodType::ANY);

  int64_t extra = 0;
  int64_t missing = 0;
  for (size_t index = 0; index < asked.size(); ++index) {
    // Salt and ANY are settled after the loop, once the surplus and the shortage of the other
    // goods are known.
    if (index == Salt || index == Any) continue;
    const int64_t difference = given[index] - asked[index];
    // Surplus fish has to stop here, or it would be added to extra and pay for ANY.
    if (index == Fish && difference > 0) return ActionStatus::CantUseThisGoodAsAnyGood;
    if (difference > 0) {
      extra += difference;
    } else {
      missing -= difference;
    }
  }

  // Surplus goods pay for ANY. Surplus salt pays the rest of ANY, and then all other missing goods.
  const int64_t anyLeft = asked[Any] - extra;
  // Example: asked for 2 ANY and 1 fish, given 1 cloth and 2 salt. Then extra, missing and anyLeft
  // are 1 each and salt is 2: one salt fills ANY, the other replaces the fish, and 2 - 1 equals
  // missing.
  const int64_t salt = given[Salt] - asked[Salt];
  // Salt that is itself part of the price can't be replaced by another good.
  if (salt < 0) return ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood;
  if (anyLeft < 0) return ActionStatus::TooMuchGoodsToPay;
  if (salt < anyLeft) return ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood;
  return salt - anyLeft == missing ? ActionStatus::OK : ActionStatus::TooMuchGoodsToPay;
}

}  // namespace

void PayGoodsSystem::OnCreate() {
  currentActionSystem = &GetWorld().GetSystem<CurrentActionSystem>();
  storehouseSystem = &GetWorld().GetSystem<StorehouseSystem>();
}

Entity PayGoodsSystem::CreatePayGoodsExpected(int32_t playerId, const GoodTypeWithQuantity& good) {
  return CreatePayGoodsExpected(playerId, std::vector{good});
}

Entity PayGoodsSystem::CreatePayGoodsExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods) {
  return currentActionSystem->CreateExpected<PayGoodsE>(playerId, ActionSkippability::CantBeSkipped, goods);
}

ActionStatus PayGoodsSystem::judge(Entity action) {
  const auto& world = GetWorld();
  const auto answer = GoodsIn<PayGoodsA>(world, action);
  if (HasNegativeQuantity(answer)) return ActionStatus::TooMuchGoodsToPay;
  const ActionStatus status =
      match(StorehouseSystem::GetCostArray(GoodsIn<PayGoodsE>(world, action)), StorehouseSystem::GetCostArray(answer));
  if (status != ActionStatus::OK) return status;
  // A match with the price says nothing about what the player owns, so the storehouse is asked
  // separately.
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(world.Get<PlayerID>(action).Value);
  return storehouseSystem->ContainsSpecifiedGoods(storehouse, answer)
             ? ActionStatus::OK
             : ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood;
}

void PayGoodsSystem::apply(Entity action) {
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(GetWorld().Get<PlayerID>(action).Value);
  for (const auto& good : GoodsIn<PayGoodsA>(GetWorld(), action)) storehouseSystem->RemoveGoods(storehouse, good);
}

void PayGoodsSystem::revert(Entity action) {
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(GetWorld().Get<PlayerID>(action).Value);
  for (const auto& good : GoodsIn<PayGoodsA>(GetWorld(), action)) storehouseSystem->AddGoods(storehouse, good);
}

}  // namespace game
