#include "game/rules/forum/ServiusMarcellusSystem.h"

#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void ServiusMarcellusSystem::AfterActionUpdate(Entity currentAction, int32_t ownerId) {
  addTrade(currentAction, ownerId);
  keepDirection(currentAction);
}

/// Adds one trade after the last pending one, however many there are.
void ServiusMarcellusSystem::addTrade(Entity currentAction, int32_t ownerId) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  Entity last;
  bool fromFishMarket = false;
  for (const Entity trade : pendingTrades<TradeE>()) {
    if (timeline.GetExpectedIndex(trade) < 0) continue;
    if (world.GetSystem<SourcesSystem>().GetForumTileSource(trade) == ForumTileType::Sextus) continue;
    if (!mark<ServiusMarcellusModificationTag>(currentAction, trade)) continue;
    last = trade;
    fromFishMarket |= world.Has<FishMarketSourceTag>(trade);
  }
  if (!last) return;

  const Entity further = world.GetSystem<TradeSystem>().CreateTradeExpected(ownerId, -1, PersonalityType::NoType,
                                                                            TradeActionType::All, true);
  if (fromFishMarket) world.Add<FishMarketSourceTag>(further);
  world.Add<ServiusMarcellusModificationTag>(further);
  timeline.ModifyExpected(currentAction, further, TimelineModificationType::Insert, timeline.GetExpectedIndex(last) + 1,
                          true);
  if (world.Has<FishMarketSourceTag>(last)) mark(currentAction, last, ChangeTradeActionToTheSameType{further});
}

/// Gives the additional trade at the fish market the same direction as the trade before: both sell or both buy.
void ServiusMarcellusSystem::keepDirection(Entity currentAction) {
  auto& world = GetWorld();
  if (!world.Has<ChangeTradeActionToTheSameType>(currentAction) || !world.Has<TradeA>(currentAction)) return;
  const Entity further = world.Get<ChangeTradeActionToTheSameType>(currentAction).EntityToChange;
  TradeActionType& direction = world.Edit<TradeE>(further).AvailableAction;
  const TradeActionType previous = direction;
  direction = world.Get<TradeA>(currentAction).TradeActionType;
  world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(currentAction,
                                                            ChangeTradeActionToTheSameTypeResult{further, previous});
}

void ServiusMarcellusSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<ChangeTradeActionToTheSameTypeResult>(entity)) return;
  const auto [trade, direction] = world.Get<ChangeTradeActionToTheSameTypeResult>(entity);
  world.Edit<TradeE>(trade).AvailableAction = direction;
}

}  // namespace game
