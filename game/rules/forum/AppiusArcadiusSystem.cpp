#include "game/rules/forum/AppiusArcadiusSystem.h"

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"

namespace game {

void AppiusArcadiusSystem::AfterActionUpdate(Entity currentAction, int32_t) {
  auto& world = GetWorld();
  if (world.GetSystem<CurrentActionSystem>().HasActionResultOfType<AppiusArcadiusModificationResult>(currentAction))
    return;
  const Entity pendingAction = world.First(engine::With<PlayerID>().Without<CurrentActionTag, DoneActionTag>());
  world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(currentAction,
                                                            AppiusArcadiusModificationResult{pendingAction});
}

}  // namespace game
