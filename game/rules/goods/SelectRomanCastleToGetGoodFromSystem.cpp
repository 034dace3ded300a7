#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

bool SelectRomanCastleToGetGoodFromSystem::CanTriggerExpectedForAnAction(const engine::Record&, int32_t) {
  return Unimplemented;
}

Entity SelectRomanCastleToGetGoodFromSystem::CreateExpectedForAnAction(const engine::Record&, int32_t) {
  return Unimplemented;
}

}  // namespace game
