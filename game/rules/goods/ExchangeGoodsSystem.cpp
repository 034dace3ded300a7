#include "game/rules/goods/ExchangeGoodsSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity ExchangeGoodsSystem::CreateExchangeGoodsExpected(int32_t playerId, GoodType goodToReceiveFromExchange,
                                                        GoodType goodToHandOverInExchange,
                                                        int32_t maxExchangedGoodsCount) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped,
      ExchangeGoodsE{goodToReceiveFromExchange, goodToHandOverInExchange, maxExchangedGoodsCount});
}

}  // namespace game
