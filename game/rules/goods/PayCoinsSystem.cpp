#include "game/rules/goods/PayCoinsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity PayCoinsSystem::CreatePayCoinsExpected(int32_t, int32_t) {
  return Unimplemented;
}

bool PayCoinsSystem::PlayerHaveEnoughCoins(int32_t, int32_t) const {
  return Unimplemented;
}

}  // namespace game
