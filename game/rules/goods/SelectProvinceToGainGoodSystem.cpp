#include "game/rules/goods/SelectProvinceToGainGoodSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity SelectProvinceToGainGoodSystem::CreateNewSelectProvinceToGainGoodExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    SelectProvinceToGainGoodE{});
}

}  // namespace game
