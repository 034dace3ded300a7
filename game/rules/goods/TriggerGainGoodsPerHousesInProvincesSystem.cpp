#include "game/rules/goods/TriggerGainGoodsPerHousesInProvincesSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity TriggerGainGoodsPerHousesInProvincesSystem::CreateNewTriggerGainGoodsExpected(
    int32_t playerId, const GoodTypeWithQuantity& goodsPerNProvinces, int32_t nProvinces) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped,
      TriggerGainGoodsPerHousesInProvincesE{goodsPerNProvinces, nProvinces});
}

}  // namespace game
