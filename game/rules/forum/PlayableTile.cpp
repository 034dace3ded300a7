#include "game/rules/forum/PlayableTile.h"

#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void PlayableTileRules::PlayForumTile(Entity requester, int32_t playerId) {
  auto next = GetWorld().GetSystem<TimelineSystem>().After(requester);
  for (const Entity action : createActions(playerId)) next.Add(action);
}

bool PlayableTileRules::hasGoods(int32_t playerId) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  return storehouses.GetGoodCount(storehouses.GetStorehouseEntityWithPlayerID(playerId)) > 0;
}

bool PlayableTileRules::hasSpaceInStorehouse(int32_t playerId) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  return storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(playerId)) > 0;
}

bool PlayableTileRules::hasCoins(int32_t playerId, int32_t count) const {
  return GetWorld().Get<Coins>(GetWorld().GetSystem<PlayersSystem>().GetPlayerEntityWithID(playerId)).Value >= count;
}

}  // namespace game
