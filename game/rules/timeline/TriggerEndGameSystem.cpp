#include "game/rules/timeline/TriggerEndGameSystem.h"

#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/EndGameFlagSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TriggerEndGameSystem::CreateTriggerEndGameExpected(int32_t playerId) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped, TriggerEndGameE{});
  world.Add<CantUndoTag>(expected);
  return expected;
}

void TriggerEndGameSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto next = world.GetSystem<TimelineSystem>().After(action);
  world.GetSystem<GameDataSystem>().SetGameEnded(action);
  for (const PlayerData& player : world.GetSystem<PlayersSystem>().GetPlayersData()) {
    next.Add(world.GetSystem<ConvertAllGoodsToCoinsSystem>().CreateNewConvertAllGoodsToCoinsEntity(player.PlayerId));
  }
  next.Add(world.GetSystem<EndGameFlagSystem>().CreateEndGameFlagExpected());
}

}  // namespace game
