/*
 * Brackets productions in the timeline with two actions that switch a toggle on and off.
 * AfterActionUpdate finds expected productions and inserts the pair; when such an action is
 * carried out, judge checks it and apply writes the new state to the toggle entity, which other
 * systems read through IsPraefectusPiscatusEnabledToPlay. The toggle is the only state shared
 * between these steps.
 */
#include "kit/controls/rules/EnableOrDisablePlayPraefectusPiscatusSystem.h"

#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/FishMarketTypes.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

using enum PraefectusPiscatusEnabledToPlay;

void EnableOrDisablePlayPraefectusPiscatusSystem::OnCreate() {
  // A toggle that is already in the world is kept with its state; only a new one starts as
  // Disabled.
  toggleEntity = GetWorld().First(engine::With<EnablePraefectusPiscatusToggle>());
  if (toggleEntity) return;
  toggleEntity = GetWorld().Create<EnablePraefectusPiscatusToggle>();
  set(Disabled);
}

Entity EnableOrDisablePlayPraefectusPiscatusSystem::CreateEnableOrDisablePlayPraefectusPiscatusEntity(
    int32_t playerId, PraefectusPiscatusEnabledToPlay state) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    EnableOrDisablePlayPraefectusPiscatusE{state});
}

// An action that wouldn't change the toggle is refused. The revert relies on this.
ActionStatus EnableOrDisablePlayPraefectusPiscatusSystem::judge(Entity action) {
  const auto state = GetWorld().Get<EnableOrDisablePlayPraefectusPiscatusE>(action).EnabledToPlay;
  return state == Invalid || state == IsPraefectusPiscatusEnabledToPlay() ? ActionStatus::UnkownError
                                                                          : ActionStatus::OK;
}

void EnableOrDisablePlayPraefectusPiscatusSystem::apply(Entity action) {
  set(GetWorld().Get<EnableOrDisablePlayPraefectusPiscatusE>(action).EnabledToPlay);
}

// The action doesn't store the earlier state. As judge lets only real changes through, the earlier
// state is the opposite of the one in the action.
void EnableOrDisablePlayPraefectusPiscatusSystem::revert(Entity action) {
  set(GetWorld().Get<EnableOrDisablePlayPraefectusPiscatusE>(action).EnabledToPlay == Enabled ? Disabled : Enabled);
}

void EnableOrDisablePlayPraefectusPiscatusSystem::AfterActionUpdate(Entity currentActionEntity) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  if (!EnumsLogic::IsAnyFishMarketEnabled(world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantFishMarket))
    return;

  for (const Entity production :
       world.Entities(engine::With<PlayerID, TriggerProductionInAProvinceE>()
                          .Without<DoneActionTag, EnablePraefectusPiscatusModificationTag>())) {
    // The index is read anew for each production, since inserts for an earlier one can shift it. A
    // negative index means that the production isn't among the expected actions.
    const int32_t position = timeline.GetExpectedIndex(production);
    if (position < 0) continue;
    // The tag is set before the player is checked, so that each production is considered once,
    // whoever it belongs to.
    components.AddComponent<EnablePraefectusPiscatusModificationTag>(currentActionEntity, production, true);
    const int32_t player = world.Get<PlayerID>(production).Value;
    if (player != world.GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag()) continue;
    const auto insert = [&](PraefectusPiscatusEnabledToPlay state, int32_t place) {
      timeline.ModifyExpected(currentActionEntity, CreateEnableOrDisablePlayPraefectusPiscatusEntity(player, state),
                              TimelineModificationType::Insert, place, true);
    };
    insert(Enabled, position);
    // The first insert moves the production back by one. A production at 3 ends up at 4, with
    // Enabled at 3 and Disabled at 5.
    insert(Disabled, position + 2);
  }
}

}  // namespace game
