#include "game/rules/goods/GainGoodSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity GainGoodSystem::CreateGainGoodExpected(int32_t, const std::vector<GoodTypeWithQuantity>&, PersonalityType,
                                              bool) {
  return Unimplemented;
}

Entity GainGoodSystem::CreateGainGoodExpected(int32_t, const GoodTypeWithQuantity&, PersonalityType) {
  return Unimplemented;
}

}  // namespace game
