#include "game/rules/fishmarket/SelectFishMarketActionSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectFishMarketActionSystem::CreateSelectFishMarketExpected(int32_t, int32_t, Entity, bool) {
  return Unimplemented;
}

}  // namespace game
