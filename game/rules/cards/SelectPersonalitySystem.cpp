#include "game/rules/cards/SelectPersonalitySystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectPersonalitySystem::CreateSelectPersonalityExpected(int32_t, const std::vector<PersonalityType>&) {
  return Unimplemented;
}

}  // namespace game
