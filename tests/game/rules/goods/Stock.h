#pragma once

#include <vector>

#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/State.h"

namespace game {

using Goods = std::vector<GoodTypeWithQuantity>;

/// Fills a player's storehouse with these goods and no others, and leaves so many slots free if that is said.
inline void Stock(GameModel& model, int32_t playerId, const Goods& goods, int32_t spaceLeft = 0) {
  auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  for (const auto& good : storehouses.GetGoodsAsList(storehouse)) storehouses.RemoveGoods(storehouse, good);
  for (const auto& good : goods) storehouses.AddGoods(storehouse, good);
  model.World().Edit<StorageSpace>(storehouse).Value += spaceLeft - storehouses.GetStorageSpaceLeft(storehouse);
}

/// The positive quantities in a player's storehouse, in its order.
inline Goods GoodsOf(const GameModel& model, int32_t playerId) {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  Goods goods = storehouses.GetGoodsAsList(storehouses.GetStorehouseEntityWithPlayerID(playerId));
  std::erase_if(goods, [](const GoodTypeWithQuantity& good) { return good.Quantity == 0; });
  return goods;
}

}  // namespace game
