/*
 * Creates an expected action for one player that carries an empty TestE and can't be skipped.
 */
#include "game/rules/timeline/TestActionSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity TestActionSystem::CreateNewTestExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    TestE{});
}

}  // namespace game
