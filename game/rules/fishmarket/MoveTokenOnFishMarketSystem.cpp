#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity MoveTokenOnFishMarketSystem::CreateNewMoveTokenOnMarketEntity(int32_t) {
  return Unimplemented;
}

bool MoveTokenOnFishMarketSystem::IsFishActionAlreadyDoneByATeamMember(int32_t) const {
  return Unimplemented;
}

void MoveTokenOnFishMarketSystem::UndoResult(Entity) {}

}  // namespace game
