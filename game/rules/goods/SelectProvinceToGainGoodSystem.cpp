#include "game/rules/goods/SelectProvinceToGainGoodSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectProvinceToGainGoodSystem::CreateNewSelectProvinceToGainGoodExpected(int32_t) {
  return Unimplemented;
}

}  // namespace game
