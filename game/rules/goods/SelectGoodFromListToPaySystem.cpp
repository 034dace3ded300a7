#include "game/rules/goods/SelectGoodFromListToPaySystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectGoodFromListToPaySystem::CreateNewSelectGoodFromListEntity(int32_t, const std::vector<GoodType>&) {
  return Unimplemented;
}

}  // namespace game
