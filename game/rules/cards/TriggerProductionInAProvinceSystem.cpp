#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity TriggerProductionInAProvinceSystem::CreateTriggerProductionExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    TriggerProductionInAProvinceE{});
}

}  // namespace game
