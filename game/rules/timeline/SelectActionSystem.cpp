/*
 * Offers a list of prepared actions and puts the chosen one into the timeline. The list is kept
 * twice: as SelectActionE on the expected action, where judge, apply and revert look up the
 * choice, and as SelectActionAddedResult on the requester, where UndoResult finds what to destroy.
 */
#include "game/rules/timeline/SelectActionSystem.h"

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SelectActionSystem::CreateSelectActionExpected(Entity requester, int32_t playerId,
                                                      const std::vector<Entity>& actions,
                                                      PersonalityType personalitySource) {
  auto& world = GetWorld();
  const Entity expected =
      world.GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CanBeSkipped);
  const auto offered = world.AddBuffer<SelectActionE>(expected);
  // The position in this buffer is the number that the answer gives as SelectedActionID, so the
  // order of `actions` matters.
  for (const Entity action : actions) offered.Add({action});
  const auto added =
      world.GetSystem<AddAndRemoveComponentsSystem>().AddResultBuffer<SelectActionAddedResult>(requester);
  for (const Entity action : actions) added.Add({action});
  // With NoType the component is absent, so readers have to test for it.
  if (personalitySource != PersonalityType::NoType) world.Put(expected, PersonalitySource{personalitySource});
  return expected;
}

Entity SelectActionSystem::chosenAction(Entity action) const {
  auto& world = GetWorld();
  return world.GetBuffer<SelectActionE>(action)[world.Get<SelectActionA>(action).SelectedActionID].Expected;
}

ActionStatus SelectActionSystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t selected = world.Get<SelectActionA>(action).SelectedActionID;
  // chosenAction indexes the buffer without a check of its own, so this test must come before
  // apply. With 3 offers, 0 to 2 are valid.
  const bool exists = selected >= 0 && selected < world.GetBuffer<SelectActionE>(action).Length();
  return exists ? ActionStatus::OK : ActionStatus::ActionDoesNotExist;
}

void SelectActionSystem::apply(Entity action) {
  auto& timeline = GetWorld().GetSystem<TimelineSystem>();
  // There is no undo record here, because undoing it would destroy the chosen action, which must be on offer again
  // after an undo.
  timeline.ModifyExpected(action, chosenAction(action), TimelineModificationType::Insert,
                          timeline.GetExpectedIndex(action) + 1, false);
}

void SelectActionSystem::revert(Entity action) {
  // The answer must still be on the action at this point, since chosenAction needs it to find the
  // entry to take back.
  GetWorld().GetSystem<TimelineSystem>().RemoveSpecificExpected(chosenAction(action));
}

void SelectActionSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<SelectActionAddedResult>(entity)) return;
  // Destroys all the offered actions, whether chosen or not. Entities without the buffer were
  // passed over above.
  for (const auto& [added] : world.GetBuffer<SelectActionAddedResult>(entity)) world.Destroy(added);
}

}  // namespace game
