/*
 * Moves two tags between the players: CurrentPlayerTag for the turn and, in team play,
 * BigTurnOwnerTag. AssignCurrentPlayerTagToFirstPlayer places them once at the start, after which
 * both passing methods go through the shared template pass.
 */
#include "game/rules/timeline/PlayersOrderSystem.h"

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

void PlayersOrderSystem::AssignCurrentPlayerTagToFirstPlayer(const RulesDataContainer& rules) {
  auto& world = GetWorld();
  // The players and their turn order must exist by now, as the tags go to the player with order 0.
  const Entity first = world.GetSystem<PlayersSystem>().GetPlayerEntityWithOrder(0);
  world.Add<CurrentPlayerTag>(first);
  if (rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled) world.Add<BigTurnOwnerTag>(first);
}

template <typename Tag>
void PlayersOrderSystem::pass(Entity requester, int32_t playerId) {
  auto& world = GetWorld();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  // All holders lose the tag before the new one gets it, so one holder remains even if the tag
  // goes back to the same player.
  for (const Entity holder : world.Entities(engine::With<Tag, PlayerID>())) {
    components.RemoveComponent<Tag>(requester, holder, true);
  }
  components.AddComponent<Tag>(requester, world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(playerId), true);
}

void PlayersOrderSystem::PassCurentPlayerTag(Entity requester, int32_t playerId) {
  pass<CurrentPlayerTag>(requester, playerId);
}

void PlayersOrderSystem::PassBigTurnOwnerTag(Entity requester, int32_t playerId) {
  pass<BigTurnOwnerTag>(requester, playerId);
}

void PlayersOrderSystem::PassCurrentPlayerTagToNextPlayer(Entity requester) {
  auto& world = GetWorld();
  const int32_t current = world.GetSystem<CurrentActionSystem>().GetCurrentPlayerId();
  // Without a current player nothing is passed. The turn order wraps: with 3 players, order 2 is
  // followed by order 0.
  if (current != -1) PassCurentPlayerTag(requester, world.GetSystem<PlayersSystem>().GetNextPlayerId(current));
}

bool PlayersOrderSystem::IsCurrentPlayerLastPlayerInRound() const {
  auto& world = GetWorld();
  const auto& players = world.GetSystem<PlayersSystem>();
  const int32_t order = players.GetPlayerOrderWithId(world.GetSystem<CurrentActionSystem>().GetCurrentPlayerId());
  // The test for -1 matters in a world without players, where -1 + 1 would equal the count of 0.
  return order != -1 && order + 1 == players.GetPlayersCount();
}

}  // namespace game
