#include "game/rules/goods/TriggerGainGoodsPerHousesInProvincesSystem.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TriggerGainGoodsPerHousesInProvincesSystem::CreateNewTriggerGainGoodsExpected(
    int32_t playerId, const GoodTypeWithQuantity& goodsPerNProvinces, int32_t nProvinces) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped,
      TriggerGainGoodsPerHousesInProvincesE{goodsPerNProvinces, nProvinces});
}

GoodTypeWithQuantity TriggerGainGoodsPerHousesInProvincesSystem::GetBonus(
    int32_t playerId, int32_t perNProvinces, const GoodTypeWithQuantity& goodTypePerQualifiedProvince) const {
  const auto provinces = GetWorld().GetSystem<ProvincesSystem>().GetProvincesWithAtLeastNHouses(playerId, 1);
  return {goodTypePerQualifiedProvince.GoodType, static_cast<int32_t>(provinces.size()) / perNProvinces};
}

void TriggerGainGoodsPerHousesInProvincesSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto [good, perNProvinces] = world.Get<TriggerGainGoodsPerHousesInProvincesE>(action);
  world.GetSystem<TimelineSystem>().After(action).Add(world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(
      player, GetBonus(player, perNProvinces, good), PersonalityType::NoType));
}

}  // namespace game
