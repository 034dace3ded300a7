/*
 * Creates an action that the player can't skip and, once it is applied, leaves the move of the
 * bonus food to BonusFoodProvinceSystem, which receives the action's entity as the first argument.
 */
#include "game/rules/board/MoveBonusFoodToNextProvinceSystem.h"

#include "game/rules/board/BonusFoodProvinceSystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity MoveBonusFoodToNextProvinceSystem::CreateNewMoveBonusFoodToNextProvinceExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    MoveBonusFoodToNextProvinceE{});
}

void MoveBonusFoodToNextProvinceSystem::apply(Entity action) {
  GetWorld().GetSystem<BonusFoodProvinceSystem>().MoveBonusFoodToNextProvince(action, true);
}

}  // namespace game
