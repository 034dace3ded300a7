#include "game/rules/forum/LinusPompeiusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity LinusPompeiusSystem::CreateNewActionEntity(int32_t, const std::vector<GoodTypeWithQuantity>&, Entity) {
  return Unimplemented;
}

}  // namespace game
