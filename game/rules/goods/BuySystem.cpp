#include "game/rules/goods/BuySystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity BuySystem::CreateBuyExpected(int32_t, GoodType, int32_t, PersonalityType) {
  return Unimplemented;
}

}  // namespace game
