#include "game/rules/forum/ClaudiusPompeiusSystem.h"

#include "game/rules/goods/SellOrKeepGoodSystem.h"

namespace game {

Entity ClaudiusPompeiusSystem::CreateNewActionEntity(int32_t playerId, Entity referedEntity,
                                                     const GoodTypeWithQuantity& goodTypeWithQuantity) {
  return GetWorld().GetSystem<SellOrKeepGoodSystem>().CreateSellOrKeepGoodExpected(playerId, referedEntity,
                                                                                   goodTypeWithQuantity);
}

}  // namespace game
