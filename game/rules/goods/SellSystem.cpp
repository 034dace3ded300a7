#include "game/rules/goods/SellSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SellSystem::CreateSellExpected(int32_t, GoodType, int32_t, PersonalityType) {
  return Unimplemented;
}

}  // namespace game
