#include "game/rules/cards/SelectCardToReturnSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectCardToReturnSystem::CreateSelectCardToReturnExpected(int32_t, bool) {
  return Unimplemented;
}

}  // namespace game
