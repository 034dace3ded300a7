#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity TriggerGainCoinsFromProvincesSystem::CreateGetCoinsFromProvincesExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    TriggerGainCoinsFromProvincesE{});
}

void TriggerGainCoinsFromProvincesSystem::UndoResult(Entity) {}

}  // namespace game
