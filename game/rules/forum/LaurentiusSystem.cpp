#include "game/rules/forum/LaurentiusSystem.h"

#include "game/rules/goods/GainGoodSystem.h"

namespace game {

bool LaurentiusSystem::BringsAnything(int32_t playerId) const {
  return hasSpaceInStorehouse(playerId);
}

std::vector<Entity> LaurentiusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<GainGoodSystem>().CreateGainGoodExpected(
      playerId, {{GoodType::BRICK, 1}, {GoodType::FOOD, 1}}, PersonalityType::NoType, true)};
}

}  // namespace game
