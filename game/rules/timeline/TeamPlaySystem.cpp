/*
 * Opens a team game by handing the expected action that triggers the colonist setup to
 * CurrentActionSystem as the first action.
 */
#include "game/rules/timeline/TeamPlaySystem.h"

#include "game/rules/board/TriggerSetupColonistInTeamPlaySystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

void TeamPlaySystem::InitActionsAtBegginingOfTheGame() {
  auto& world = GetWorld();
  world.GetSystem<CurrentActionSystem>().AppendFirstAction(
      world.GetSystem<TriggerSetupColonistInTeamPlaySystem>().CreateTriggerSetupColonistInTeamPlayExpected());
}

}  // namespace game
