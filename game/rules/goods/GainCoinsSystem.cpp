#include "game/rules/goods/GainCoinsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity GainCoinsSystem::CreateGetCoinsExpected(int32_t, int32_t) {
  return Unimplemented;
}

}  // namespace game
