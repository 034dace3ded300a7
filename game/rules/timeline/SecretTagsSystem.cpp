/*
 * Once a current action with CantUndoTag is done, removes SecretEntityTag wherever it is set and
 * hands CantUndoTag to the last done action that carries PotentiallyCantUndoTag.
 */
#include "game/rules/timeline/SecretTagsSystem.h"

#include "game/rules/model/Actions.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void SecretTagsSystem::AfterActionUpdate(Entity) {
  if (GetWorld().Count(engine::With<CurrentActionTag, DoneActionTag, CantUndoTag>()) > 0) {
    RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo();
  }
}

bool SecretTagsSystem::AnySectretTagExists() const {
  return GetWorld().Count(engine::With<SecretEntityTag>()) > 0;
}

void SecretTagsSystem::RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo() {
  // With nothing hidden, no action may be tagged, or an earlier one would needlessly become final.
  if (!AnySectretTagExists()) return;
  auto& world = GetWorld();
  for (const Entity secret : world.Entities(engine::With<SecretEntityTag>())) world.Remove<SecretEntityTag>(secret);
  world.Add<CantUndoTag>(world.GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<PotentiallyCantUndoTag>(-1));
}

}  // namespace game
