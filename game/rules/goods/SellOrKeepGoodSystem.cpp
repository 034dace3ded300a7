#include "game/rules/goods/SellOrKeepGoodSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity SellOrKeepGoodSystem::CreateSellOrKeepGoodExpected(int32_t playerId, Entity referedEntity,
                                                          const GoodTypeWithQuantity& goodTypeWithQuantity) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped, SellOrKeepGoodE{referedEntity, goodTypeWithQuantity});
}

void SellOrKeepGoodSystem::UndoResult(Entity) {}

}  // namespace game
