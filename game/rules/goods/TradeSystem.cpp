#include "game/rules/goods/TradeSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TradeSystem::CreateTradeExpected(int32_t, int32_t, PersonalityType, TradeActionType, bool) {
  return Unimplemented;
}

}  // namespace game
