#include "game/rules/forum/TriggerForumTileSetupSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TriggerForumTileSetupSystem::CreateTriggerSetupSelectForumTileExpected() {
  return Unimplemented;
}

}  // namespace game
