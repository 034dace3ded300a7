/*
 * Builds the expected action that switches the turn type and, once it is applied, passes the
 * stored type on to GameDataSystem. TimelineSystem uses the end flag check to find where a
 * parallel turn stops.
 */
#include "game/rules/timeline/SwitchParallelTurnsSystem.h"

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/GameDataSystem.h"

namespace game {

Entity SwitchParallelTurnsSystem::CreateSwitchCurrentTurnTypeExpected(int32_t ownerId, TurnType turnTypeToSwitchTo,
                                                                      bool canUndo) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      ownerId, ActionSkippability::CantBeSkipped, SwitchParallelTurnsE{turnTypeToSwitchTo});
  // Once done, an action with this tag makes TimelineSystem::CanUndo return false, which also
  // shuts off everything older.
  if (!canUndo) world.Add<CantUndoTag>(expected);
  return expected;
}

// A switch to any type other than Series is no end flag.
bool SwitchParallelTurnsSystem::IsExpectedAnEndParallelTurnFlag(Entity entity) const {
  auto& world = GetWorld();
  return world.Has<SwitchParallelTurnsE>(entity) &&
         world.Get<SwitchParallelTurnsE>(entity).TurnTypeToSwitchTo == TurnType::Series;
}

void SwitchParallelTurnsSystem::apply(Entity action) {
  auto& world = GetWorld();
  world.GetSystem<GameDataSystem>().SwitchToTurnType(action, world.Get<SwitchParallelTurnsE>(action).TurnTypeToSwitchTo,
                                                     true);
}

}  // namespace game
