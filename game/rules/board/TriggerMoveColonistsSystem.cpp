#include "game/rules/board/TriggerMoveColonistsSystem.h"

#include "game/rules/board/ConfirmColonistsMoveSystem.h"
#include "game/rules/board/MoveColonistsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TriggerMoveColonistsSystem::CreateTriggerMoveColonistsExpected(int32_t playerId, int32_t movesCount,
                                                                      PersonalityType source,
                                                                      bool triggerByFishMarket) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, TriggerMoveColonistsE{movesCount});
  if (source != PersonalityType::NoType) world.Put(expected, PersonalitySource{source});
  if (triggerByFishMarket) world.Add<FishMarketSourceTag>(expected);
  return expected;
}

int32_t TriggerMoveColonistsSystem::GetMaxPossibleMovesCountFromLastAction(int32_t playerId) const {
  auto& world = GetWorld();
  const Entity trigger =
      world.GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<TriggerMoveColonistsE>(playerId);
  return trigger ? world.Get<TriggerMoveColonistsE>(trigger).PossibleMovesCount : -1;
}

void TriggerMoveColonistsSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const PersonalityType source = world.GetSystem<SourcesSystem>().GetPersonalitySource(action);
  auto next = world.GetSystem<TimelineSystem>().After(action);
  next.Add(world.GetSystem<MoveColonistsSystem>().GetNewMoveColonistsExpected(player, source));
  next.Add(world.GetSystem<ConfirmColonistsMoveSystem>().CreateConfirmColonistMoveExpected(player, source));
}

}  // namespace game
