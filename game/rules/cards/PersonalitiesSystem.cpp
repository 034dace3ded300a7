#include "game/rules/cards/PersonalitiesSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

std::vector<Entity> PersonalitiesSystem::CreateActionEntitiesForPersonality(Entity, int32_t, PersonalityType, bool,
                                                                            bool) {
  return Unimplemented;
}

PersonalityType PersonalitiesSystem::GetLastSelectedPersonality() const {
  return Unimplemented;
}

PersonalityType PersonalitiesSystem::GetLastSelectedPersonality(int32_t) const {
  return Unimplemented;
}

PersonalityType PersonalitiesSystem::GetPersonalitySelectedThisTurn(int32_t) const {
  return Unimplemented;
}

}  // namespace game
