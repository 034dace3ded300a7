/*
 * Creates the closing expected action under ControllerActionPlayerID instead of a player id passed
 * in by the caller, and makes it unskippable.
 */
#include "game/rules/timeline/EndGameFlagSystem.h"

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"

namespace game {

Entity EndGameFlagSystem::CreateEndGameFlagExpected() {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(LogicConsts::ControllerActionPlayerID,
                                                                    ActionSkippability::CantBeSkipped, EndGameFlagE{});
}

}  // namespace game
