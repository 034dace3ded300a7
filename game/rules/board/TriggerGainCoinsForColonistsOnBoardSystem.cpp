#include "game/rules/board/TriggerGainCoinsForColonistsOnBoardSystem.h"

#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TriggerGainCoinsForColonistsOnBoardSystem::CreateGainCoinsForColonistsOnBoardExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    TriggerGainCoinsForColonistsOnBoardE{});
}

int32_t TriggerGainCoinsForColonistsOnBoardSystem::GetCoinsToGainForPlayer(int32_t playerId) const {
  return GetWorld().GetSystem<PlayersSystem>().GetMaximumPossibleMoveRange(playerId) + BaseCoinsCount;
}

void TriggerGainCoinsForColonistsOnBoardSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // The gain of coins is inserted before this action. This action is then removed from the list, so the gain comes
  // next.
  timeline.ModifyExpected(
      action, world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, GetCoinsToGainForPlayer(player)),
      TimelineModificationType::Insert, timeline.GetExpectedIndex(action), true);
}

}  // namespace game
