#include "game/rules/forum/MinusDenariusSystem.h"

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/SourcesSystem.h"

namespace game {

/// Whether the tile can be played now. The player needs goods other than fish, which can't be sold, and must not have a
/// pending payment of goods.
bool MinusDenariusSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  auto& world = GetWorld();
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  const auto& timeline = world.GetSystem<TimelineSystem>();
  const bool owesGoods = !timeline.GetExpectedEntitiesOfType<PayGoodsE>(playerId).empty() ||
                         !timeline.GetExpectedEntitiesOfType<SelectGoodFromListToPayE>(playerId).empty();
  return !owesGoods && storehouses.GetGoodCount(storehouse) > storehouses.GetGoodCount(storehouse, GoodType::FISH) &&
         !world.GetSystem<ForumTilesSystem>().WasForumTilePlayedInThisTurn(ForumTileType::MinusDenarius, playerId);
}

std::vector<Entity> MinusDenariusSystem::createActions(int32_t playerId) {
  auto& world = GetWorld();
  const Entity trade = world.GetSystem<TradeSystem>().CreateTradeExpected(playerId, -1, PersonalityType::NoType,
                                                                          TradeActionType::Sell, false);
  world.Put(trade, ForumTileSource{ForumTileType::MinusDenarius});
  return {trade};
}

void MinusDenariusSystem::AddModificationIfNeeded(Entity requester, Entity newExpected) {
  auto& world = GetWorld();
  if (world.GetSystem<SourcesSystem>().GetForumTileSource(requester) != ForumTileType::MinusDenarius) return;
  world.Put(newExpected, SellForLessCoins{HowMuchLess});
}

int32_t MinusDenariusSystem::DecreaseCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount,
                                                        int32_t goodsCount) const {
  if (!GetWorld().Has<SellForLessCoins>(entity)) return currentCoinsCount;
  return currentCoinsCount - goodsCount * GetWorld().Get<SellForLessCoins>(entity).CoinsCount;
}

}  // namespace game
