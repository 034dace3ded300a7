#include "game/rules/goods/TradeSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity TradeSystem::CreateTradeExpected(int32_t playerId, int32_t maxGoodsCount, PersonalityType sourcePersonalityType,
                                        TradeActionType tradeActionType, bool skippable) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, skippable ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped,
      TradeE{tradeActionType, maxGoodsCount});
  if (sourcePersonalityType != PersonalityType::NoType) world.Put(expected, PersonalitySource{sourcePersonalityType});
  return expected;
}

}  // namespace game
