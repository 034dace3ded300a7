#include "game/rules/forum/TriggerForumTileSetupSystem.h"

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"

namespace game {

Entity TriggerForumTileSetupSystem::CreateTriggerSetupSelectForumTileExpected() {
  const Entity expected = GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      LogicConsts::ControllerActionPlayerID, ActionSkippability::CantBeSkipped, TriggerForumTileSetupE{});
  GetWorld().Add<CantUndoTag>(expected);
  return expected;
}

void TriggerForumTileSetupSystem::apply(Entity action) {
  GetWorld().GetSystem<ForumTilesSystem>().SetupForumTiles(action);
}

}  // namespace game
