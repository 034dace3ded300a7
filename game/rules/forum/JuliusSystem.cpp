#include "game/rules/forum/JuliusSystem.h"

#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

bool JuliusSystem::CanTileBePlayedNow(int32_t, Entity currentExpected) {
  const auto& world = GetWorld();
  return world.Has<BuildHousesE>(currentExpected) || world.Has<SelectCardFromHandE>(currentExpected) ||
         world.Has<ConfirmEndTurnE>(currentExpected);
}

std::vector<Entity> JuliusSystem::createActions(int32_t playerId) {
  auto& world = GetWorld();
  return {world.GetSystem<TriggerMoveColonistsSystem>().CreateTriggerMoveColonistsExpected(
      playerId, world.GetSystem<PlayersSystem>().GetMaximumPossibleMoveRange(playerId), PersonalityType::NoType,
      false)};
}

}  // namespace game
