#include "game/rules/goods/ChangeStorehouseSpaceSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ChangeStorehouseSpaceSystem::CreateChangeStorehouseSpaceEntity(int32_t, int32_t) {
  return Unimplemented;
}

}  // namespace game
