/*
 * Lets a player choose one of the offered personalities and puts the actions that it grants on the
 * timeline after the choice. Along the way, it keeps a count per player of the Architects chosen
 * since his last Tribune. An Architect raises the count and revert lowers it again, while a
 * Tribune sets it to zero and leaves the old count in a result.
 */
#include "game/rules/cards/SelectPersonalitySystem.h"

#include <algorithm>

#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {

Entity SelectPersonalitySystem::CreateSelectPersonalityExpected(
    int32_t playerId, const std::vector<PersonalityType>& personalitiesToChooseFrom) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected<SelectPersonalityE>(
      playerId, ActionSkippability::CanBeSkipped, personalitiesToChooseFrom);
}

Entity SelectPersonalitySystem::CreateSelectPersonalityExpected(int32_t playerId, Entity card) {
  // The list comes from the card, and the other overload turns it into the offer, so both ways of
  // creating the action are skippable.
  return CreateSelectPersonalityExpected(playerId, GetWorld().GetSystem<PersonalitiesSystem>().GetPersonalities(card));
}

ActionStatus SelectPersonalitySystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectPersonalityE>(action);
  const PersonalityType selected = GetWorld().Get<SelectPersonalityA>(action).SelectedPersonality;
  return std::ranges::find(offered, selected, &SelectPersonalityE::PersonalityType) != offered.end()
             ? ActionStatus::OK
             : ActionStatus::InvalidPersonalityType;
}

void SelectPersonalitySystem::apply(Entity action) {
  auto& world = GetWorld();
  const PersonalityType selected = world.Get<SelectPersonalityA>(action).SelectedPersonality;
  const auto granted = world.GetSystem<PersonalitiesSystem>().CreateActionEntitiesForPersonality(
      action, world.Get<PlayerID>(action).Value, selected, false);
  auto next = world.GetSystem<TimelineSystem>().After(action);
  // The granted actions are added in the order in which PersonalitiesSystem returns them.
  for (const Entity expected : granted) next.Add(expected);
  countArchitects(action, selected);
}

void SelectPersonalitySystem::countArchitects(Entity action, PersonalityType selected) {
  auto& world = GetWorld();
  auto& counts = world.GetSystem<TimelineTruncateSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  if (selected == PersonalityType::Architect) {
    counts.IncreaseArchitectsPlayedTillLastTribune(player);
  } else if (selected == PersonalityType::Tribune) {
    // The old count has to be saved before it is set to zero. With three Architects counted, the
    // result holds 3 and the count becomes 0; in the reverse order, the result would hold 0 and
    // the three would be lost.
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(
        action, ArchitectsPlayerdTillTribuneResetResult{player, counts.GetArchitectsPlayedTillLastTribune(player)});
    counts.SetArchitectsPlayedTillLastTribune(player, 0);
  }
}

void SelectPersonalitySystem::revert(Entity action) {
  auto& world = GetWorld();
  // A Tribune needs no step here, because its old count is in the result that countArchitects
  // added. Other personalities don't touch the count.
  if (world.Get<SelectPersonalityA>(action).SelectedPersonality != PersonalityType::Architect) return;
  world.GetSystem<TimelineTruncateSystem>().DecreaseArchitectsPlayedTillLastTribune(world.Get<PlayerID>(action).Value);
}

}  // namespace game
