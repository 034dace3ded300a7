#include "game/rules/forum/ClaudiusPompeiusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ClaudiusPompeiusSystem::CreateNewActionEntity(int32_t, Entity, const GoodTypeWithQuantity&) {
  return Unimplemented;
}

}  // namespace game
