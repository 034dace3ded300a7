#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity PlayOtherPlayerDiscardedCardSystem::CreateSelectCardFromListExpected(int32_t) {
  return Unimplemented;
}

}  // namespace game
