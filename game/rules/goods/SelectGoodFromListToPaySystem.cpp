#include "game/rules/goods/SelectGoodFromListToPaySystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity SelectGoodFromListToPaySystem::CreateNewSelectGoodFromListEntity(int32_t playerId,
                                                                        const std::vector<GoodType>& goods) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected<SelectGoodFromListToPayE>(
      playerId, ActionSkippability::CantBeSkipped, goods);
}

}  // namespace game
