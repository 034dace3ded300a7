#include "game/rules/forum/SextusSystem.h"

#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/SourcesSystem.h"

namespace game {

bool SextusSystem::CanTileBePlayedNow(int32_t playerId, Entity currentExpected) {
  auto& world = GetWorld();
  return world.Has<TradeE>(currentExpected) &&
         world.GetSystem<SourcesSystem>().HasMercatorSourceOrFishMarketSource(currentExpected) &&
         world.GetSystem<TradeSystem>().GetTradesDone(playerId).empty();
}

void SextusSystem::PlayForumTile(Entity requester, int32_t playerId) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  auto& sources = world.GetSystem<SourcesSystem>();
  const auto trades = timeline.GetExpectedEntitiesOfType<TradeE>(playerId);
  if (trades.empty()) return;
  int32_t position = timeline.GetExpectedIndex(trades.front());
  for (const Entity trade : trades) {
    timeline.ModifyExpected(requester, trade, TimelineModificationType::Remove, timeline.GetExpectedIndex(trade), true);
  }
  for (int32_t i = 0; i < TradeActionsCount; ++i) {
    const Entity trade = world.GetSystem<TradeSystem>().CreateTradeExpected(playerId, 1, PersonalityType::NoType,
                                                                            TradeActionType::All, true);
    sources.CopyPersonalitySourceIfNeeded(trades.front(), trade);
    sources.CopyFishMarketSourceIfNeeded(trades.front(), trade);
    world.Put(trade, ForumTileSource{ForumTileType::Sextus});
    timeline.ModifyExpected(requester, trade, TimelineModificationType::Insert, position++, true);
  }
}

}  // namespace game
