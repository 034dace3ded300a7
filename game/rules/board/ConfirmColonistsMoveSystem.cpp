#include "game/rules/board/ConfirmColonistsMoveSystem.h"

#include "game/rules/board/MoveColonistsToTradingPostsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity ConfirmColonistsMoveSystem::CreateConfirmColonistMoveExpected(int32_t playerId,
                                                                     PersonalityType personalitySource) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped, ConfirmColonistsMovementE{});
  if (personalitySource != PersonalityType::NoType) world.Put(expected, PersonalitySource{personalitySource});
  return expected;
}

void ConfirmColonistsMoveSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& tradingPosts = world.GetSystem<MoveColonistsToTradingPostsSystem>();
  auto& timeline = world.GetSystem<TimelineSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // Removes the action by which the ships of an earlier movement would enter trading posts after the houses are built.
  // These ships may have moved on, and the new action includes them.
  for (const Entity earlier : timeline.GetExpectedEntitiesOfType<MoveColonistsToTradingPostsE>(player)) {
    timeline.ModifyExpected(action, earlier, TimelineModificationType::Remove, timeline.GetExpectedIndex(earlier),
                            true);
  }
  if (!tradingPosts.IsThisExpecetedPossible(player)) return;

  // The ships enter after the houses are built, so their action is inserted behind the building actions. These begin at
  // index 1, since the action that ends the movement is normally the first of the list.
  const auto expected = timeline.GetExpectedList();
  size_t behindHouses = 1;
  while (behindHouses < expected.size() && world.Has<BuildHousesE>(expected[behindHouses])) ++behindHouses;
  timeline.ModifyExpected(action, tradingPosts.CreateMoveColonistsToTradingPostsExpected(player),
                          TimelineModificationType::Insert,
                          timeline.GetExpectedIndex(action) + static_cast<int32_t>(behindHouses), true);
}

}  // namespace game
