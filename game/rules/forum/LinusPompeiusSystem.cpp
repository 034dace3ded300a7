#include "game/rules/forum/LinusPompeiusSystem.h"

#include "game/rules/goods/SelectGoodFromListToGainSystem.h"

namespace game {

Entity LinusPompeiusSystem::CreateNewActionEntity(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                                  Entity refferedEntity) {
  return GetWorld().GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
      playerId, goods, refferedEntity, PersonalityType::Prefect);
}

}  // namespace game
