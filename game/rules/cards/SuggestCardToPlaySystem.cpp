#include "game/rules/cards/SuggestCardToPlaySystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SuggestCardToPlaySystem::CreateSuggestCardToPlayExpected(int32_t) {
  return Unimplemented;
}

}  // namespace game
