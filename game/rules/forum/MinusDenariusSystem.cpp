#include "game/rules/forum/MinusDenariusSystem.h"

namespace game {

void MinusDenariusSystem::AddModificationIfNeeded(Entity, Entity) {}

int32_t MinusDenariusSystem::DecreaseCoinsCountIfNeeded(Entity, int32_t currentCoinsCount, int32_t) const {
  return currentCoinsCount;
}

}  // namespace game
