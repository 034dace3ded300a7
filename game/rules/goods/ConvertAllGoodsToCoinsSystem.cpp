#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ConvertAllGoodsToCoinsSystem::CreateNewConvertAllGoodsToCoinsEntity(int32_t) {
  return Unimplemented;
}

void ConvertAllGoodsToCoinsSystem::UndoResult(Entity) {}

}  // namespace game
