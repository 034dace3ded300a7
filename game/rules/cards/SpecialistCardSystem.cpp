#include "game/rules/cards/SpecialistCardSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SpecialistCardSystem::CreateSpecialistCardExpected(int32_t, GoodType) {
  return Unimplemented;
}

}  // namespace game
