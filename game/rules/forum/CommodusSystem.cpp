#include "game/rules/forum/CommodusSystem.h"

#include "game/rules/goods/TriggerGainGoodsPerHousesInProvincesSystem.h"

namespace game {

bool CommodusSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  return hasSpaceInStorehouse(playerId);
}

std::vector<Entity> CommodusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<TriggerGainGoodsPerHousesInProvincesSystem>().CreateNewTriggerGainGoodsExpected(
      playerId, {GoodType, GoodCount}, PerNProvinces)};
}

}  // namespace game
