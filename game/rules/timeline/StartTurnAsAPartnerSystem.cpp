/*
 * Lets a partner play a personality: the expected action stores which one, and apply creates that
 * personality's actions and places them after itself in the timeline.
 */
#include "game/rules/timeline/StartTurnAsAPartnerSystem.h"

#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity StartTurnAsAPartnerSystem::CreateNewStartTurnAsAPartnerExpected(int32_t playerId,
                                                                       PersonalityType personalityType) {
  // The action can't be skipped, as the personality's actions don't exist until apply creates
  // them.
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    StartTurnAsAPartnerE{personalityType});
}

void StartTurnAsAPartnerSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // The personality was fixed when the action was created, so the answer isn't consulted here.
  const auto personality = world.Get<StartTurnAsAPartnerE>(action).PersonalityTypeToPlay;
  auto next = world.GetSystem<TimelineSystem>().After(action);
  for (const Entity expected :
       world.GetSystem<PersonalitiesSystem>().CreateActionEntitiesForPersonality(action, player, personality, true)) {
    next.Add(expected);
  }
}

}  // namespace game
