#include "game/rules/goods/ExchangeGoodsSystem.h"

#include <algorithm>

#include "game/rules/goods/GoodsLists.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {
namespace {

/// Whether each of the goods is allowed. `allowed` is one good or a combination; ANY doesn't include fish.
bool areAll(const std::vector<GoodTypeWithQuantity>& goods, GoodType allowed) {
  return std::ranges::all_of(goods, [allowed](const GoodTypeWithQuantity& good) {
    return EnumsLogic::GetValue(good.GoodType, true) > 0 && Includes(allowed, good.GoodType);
  });
}

}  // namespace

Entity ExchangeGoodsSystem::CreateExchangeGoodsExpected(int32_t playerId, GoodType goodToReceiveFromExchange,
                                                        GoodType goodToHandOverInExchange,
                                                        int32_t maxExchangedGoodsCount) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped,
      ExchangeGoodsE{goodToReceiveFromExchange, goodToHandOverInExchange, maxExchangedGoodsCount});
}

std::vector<GoodTypeWithQuantity> ExchangeGoodsSystem::goodsWith(ExchangedGoodDestiny destiny, Entity action) const {
  std::vector<GoodTypeWithQuantity> goods;
  for (const auto& [good, goodsDestiny] : GetWorld().GetBuffer<ExchangeGoodsA>(action)) {
    if (goodsDestiny == destiny) goods.push_back(good);
  }
  return goods;
}

ActionStatus ExchangeGoodsSystem::judge(Entity action) {
  const auto& world = GetWorld();
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(world.Get<PlayerID>(action).Value);
  const auto [receivable, exchangeable, most] = world.Get<ExchangeGoodsE>(action);
  const auto received = goodsWith(ExchangedGoodDestiny::ReceiveFromExchange, action);
  const auto handedOver = goodsWith(ExchangedGoodDestiny::HandedOverInExchange, action);
  if (!storehouses.ContainsSpecifiedGoods(storehouse, handedOver)) return ActionStatus::NotEnoughGoods;
  if (!areAll(received, receivable) || !areAll(handedOver, exchangeable)) {
    return ActionStatus::IllegalGoodTypeToExchange;
  }
  if (most == -1) return ActionStatus::InvalidGoodMaxCount;

  const int64_t receivedCount = CountOf(received);
  if (receivedCount != CountOf(handedOver)) return ActionStatus::GoodQuantityToReceiveAndHandOverAreNotEqual;
  return receivedCount > most || HasNegativeQuantity(received) || HasNegativeQuantity(handedOver)
             ? ActionStatus::CannotExchangeThisMuchGood
             : ActionStatus::OK;
}

void ExchangeGoodsSystem::exchange(Entity action, ExchangedGoodDestiny incoming) {
  auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(GetWorld().Get<PlayerID>(action).Value);
  for (const auto& [good, destiny] : GetWorld().GetBuffer<ExchangeGoodsA>(action)) {
    if (destiny == ExchangedGoodDestiny::NoType) continue;
    if (destiny == incoming) {
      storehouses.AddGoods(storehouse, good);
    } else {
      storehouses.RemoveGoods(storehouse, good);
    }
  }
}

}  // namespace game
