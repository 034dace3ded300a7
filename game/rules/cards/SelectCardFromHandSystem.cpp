#include "game/rules/cards/SelectCardFromHandSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectCardFromHandSystem::CreateSelectCardFromHandExpected(int32_t, PersonalityType) {
  return Unimplemented;
}

}  // namespace game
