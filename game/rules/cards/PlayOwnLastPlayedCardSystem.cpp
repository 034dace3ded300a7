#include "game/rules/cards/PlayOwnLastPlayedCardSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity PlayOwnLastPlayedCardSystem::CreatePlayOwnLastPlayedCardExpected(int32_t) {
  return Unimplemented;
}

Entity PlayOwnLastPlayedCardSystem::GetLastPlayedCardOfPlayer(int32_t) const {
  return Unimplemented;
}

}  // namespace game
