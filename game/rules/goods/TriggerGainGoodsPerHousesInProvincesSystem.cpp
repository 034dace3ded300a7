#include "game/rules/goods/TriggerGainGoodsPerHousesInProvincesSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TriggerGainGoodsPerHousesInProvincesSystem::CreateNewTriggerGainGoodsExpected(int32_t,
                                                                                     const GoodTypeWithQuantity&,
                                                                                     int32_t) {
  return Unimplemented;
}

}  // namespace game
