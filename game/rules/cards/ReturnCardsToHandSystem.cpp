#include "game/rules/cards/ReturnCardsToHandSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ReturnCardsToHandSystem::CreateNewReturnCardsToHandExpected(int32_t) {
  return Unimplemented;
}

}  // namespace game
