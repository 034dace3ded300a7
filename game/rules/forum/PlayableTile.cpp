#include "game/rules/forum/PlayableTile.h"

#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void PlayableTileRules::PlayForumTile(Entity requester, int32_t playerId) {
  auto next = GetWorld().GetSystem<TimelineSystem>().After(requester);
  for (const Entity action : createActions(playerId)) next.Add(action);
}

/// Whether the player has goods that he can exchange: any goods except fish and salt.
bool PlayableTileRules::hasGoods(int32_t playerId) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  return storehouses.GetGoodCount(storehouse) >
         storehouses.GetGoodCount(storehouse, GoodType::FISH) + storehouses.GetGoodCount(storehouse, GoodType::SALT);
}

bool PlayableTileRules::hasSpaceInStorehouse(int32_t playerId) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  return storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(playerId)) > 0;
}

bool PlayableTileRules::hasCoins(int32_t playerId, int32_t count) const {
  return GetWorld().GetSystem<PayCoinsSystem>().GetFreeCoins(playerId) >= count;
}

}  // namespace game
