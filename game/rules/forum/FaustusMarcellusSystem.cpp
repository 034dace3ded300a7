#include "game/rules/forum/FaustusMarcellusSystem.h"

namespace game {

int32_t FaustusMarcellusSystem::GetLoweredCostIfNeeded(Entity, int32_t currentCost, GoodType) const {
  return currentCost;
}

}  // namespace game
