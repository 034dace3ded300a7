#include "game/rules/goods/BuyStartingGoodsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity BuyStartingGoodsSystem::CreateBuyStartingGoodsExpected(int32_t) {
  return Unimplemented;
}

void BuyStartingGoodsSystem::InitActionsAtBegginingOfTheGame() {}

void BuyStartingGoodsSystem::UndoResult(Entity) {}

void BuyStartingGoodsSystem::AfterActionUpdate(Entity) {}

}  // namespace game
