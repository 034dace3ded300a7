#include "game/rules/forum/CommodusSystem.h"

#include "game/rules/goods/TriggerGainGoodsPerHousesInProvincesSystem.h"

namespace game {

bool CommodusSystem::BringsAnything(int32_t playerId) const {
  const auto& gains = GetWorld().GetSystem<TriggerGainGoodsPerHousesInProvincesSystem>();
  return hasSpaceInStorehouse(playerId) && gains.GetBonus(playerId, PerNProvinces, {GoodType, GoodCount}).Quantity > 0;
}

std::vector<Entity> CommodusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<TriggerGainGoodsPerHousesInProvincesSystem>().CreateNewTriggerGainGoodsExpected(
      playerId, {GoodType, GoodCount}, PerNProvinces)};
}

}  // namespace game
