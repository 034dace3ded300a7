#pragma once

#include <vector>

#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

using Goods = std::vector<GoodTypeWithQuantity>;

/// Puts an action before all others that the game expects, and makes it the current one.
inline void Ask(ReadableGame& model, Entity action) {
  auto& timeline = model.GetSystem<TimelineSystem>();
  model.World().Remove<CurrentActionTag>(timeline.GetFirstExpected());
  model.World().Add<CurrentActionTag>(action);
  timeline.ModifyExpected({}, action, TimelineModificationType::Insert, 0, false);
}

/// Replaces the goods in a player's storehouse. `spaceLeft` is the number of slots that stay free.
inline void Stock(ReadableGame& model, int32_t playerId, const Goods& goods, int32_t spaceLeft = 0) {
  auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  for (const auto& good : storehouses.GetGoodsAsList(storehouse)) storehouses.RemoveGoods(storehouse, good);
  for (const auto& good : goods) storehouses.AddGoods(storehouse, good);
  model.World().Edit<StorageSpace>(storehouse).Value += spaceLeft - storehouses.GetStorageSpaceLeft(storehouse);
}

inline int32_t& CoinsOf(ReadableGame& model, int32_t playerId) {
  return model.World().Edit<Coins>(model.GetSystem<PlayersSystem>().GetPlayerEntityWithID(playerId)).Value;
}

/// The goods in a player's storehouse, without those of quantity 0.
inline Goods GoodsOf(const ReadableGame& model, int32_t playerId) {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  Goods goods = storehouses.GetGoodsAsList(storehouses.GetStorehouseEntityWithPlayerID(playerId));
  std::erase_if(goods, [](const GoodTypeWithQuantity& good) { return good.Quantity == 0; });
  return goods;
}

}  // namespace game
