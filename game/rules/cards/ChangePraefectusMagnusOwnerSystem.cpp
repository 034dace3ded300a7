#include "game/rules/cards/ChangePraefectusMagnusOwnerSystem.h"

#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity ChangePraefectusMagnusOwnerSystem::CreateNewChangePraefectusMagnusOwnerExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    ChangePraefectusMagnusOwnerE{});
}

void ChangePraefectusMagnusOwnerSystem::apply(Entity action) {
  GetWorld().GetSystem<PraefectusMagnusSystem>().PassPreafectusMagnusTagToTheNextPlayer(action, true);
}

}  // namespace game
