#include "game/rules/goods/SelectGoodFromListToGainSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectGoodFromListToGainSystem::CreateNewSelectGoodFromListEntity(int32_t, const std::vector<GoodType>&, Entity,
                                                                         PersonalityType) {
  return Unimplemented;
}

Entity SelectGoodFromListToGainSystem::CreateNewSelectGoodFromListEntity(int32_t,
                                                                         const std::vector<GoodTypeWithQuantity>&,
                                                                         Entity, PersonalityType) {
  return Unimplemented;
}

}  // namespace game
