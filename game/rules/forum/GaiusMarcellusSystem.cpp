#include "game/rules/forum/GaiusMarcellusSystem.h"

namespace game {

int32_t GaiusMarcellusSystem::GreatenCoinsCountIfNeeded(Entity, int32_t currentCoinsCount, int32_t) const {
  return currentCoinsCount;
}

}  // namespace game
