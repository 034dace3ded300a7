#include "game/rules/forum/TriggerSetupSelectForumTilesSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TriggerSetupSelectForumTilesSystem::CreateTriggerSetupSelectForumTileExpected() {
  return Unimplemented;
}

}  // namespace game
