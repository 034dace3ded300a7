#include "game/rules/goods/SellOrKeepGoodSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SellOrKeepGoodSystem::CreateSellOrKeepGoodExpected(int32_t, Entity, const GoodTypeWithQuantity&) {
  return Unimplemented;
}

void SellOrKeepGoodSystem::UndoResult(Entity) {}

}  // namespace game
