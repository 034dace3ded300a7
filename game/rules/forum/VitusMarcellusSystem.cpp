#include "game/rules/forum/VitusMarcellusSystem.h"

namespace game {

int32_t VitusMarcellusSystem::GreatenCoinsCountIfNeeded(Entity, int32_t currentCoinsCount, int32_t, GoodType) const {
  return currentCoinsCount;
}

}  // namespace game
