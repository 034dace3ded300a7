#include "game/rules/forum/SpuirusSystem.h"

#include "game/rules/goods/GainGoodSystem.h"

namespace game {

bool SpuirusSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  return hasSpaceInStorehouse(playerId);
}

std::vector<Entity> SpuirusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<GainGoodSystem>().CreateGainGoodExpected(
      playerId, GoodTypeWithQuantity{GoodType::SALT, 1}, PersonalityType::NoType)};
}

}  // namespace game
