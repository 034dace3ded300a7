/*
 * Keeps the number of the round in one RoundCounter, which Init must create. The number rises when
 * the turn of the last player in the order has passed on, and the old number goes into a result of
 * the action that caused it, for undo. Without a counter the number reads as -1 and is never
 * raised.
 */
#include "game/rules/timeline/CurrentRoundSystem.h"

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

void CurrentRoundSystem::Init() {
  GetWorld().Put(GetWorld().Create(), RoundCounter{1});
}

Entity CurrentRoundSystem::counter() const {
  return GetWorld().Last(engine::With<RoundCounter>());
}

int32_t CurrentRoundSystem::GetCurrentRoundNumber() const {
  const Entity entity = counter();
  return entity ? GetWorld().Get<RoundCounter>(entity).CurrentRoundNumber : -1;
}

void CurrentRoundSystem::IncreaseRoundNumberIfNeeded(Entity requester, int32_t requesterPlayerId,
                                                     int32_t bigTurnOwnerId) {
  auto& world = GetWorld();
  if (!counter()) return;
  const auto& players = world.GetSystem<PlayersSystem>();
  const int32_t current = world.GetSystem<CurrentActionSystem>().GetCurrentPlayerId();
  const int32_t partner = players.GetPartnersId(requesterPlayerId);
  // While the turn is still with the player or his partner, the team isn't finished. A partner of
  // -1 means that there is none.
  if (current == requesterPlayerId || (partner != -1 && current == partner)) return;
  // In team play, the place of a team's turn in the round is that of the player who owned it.
  const int32_t owner = partner == -1 ? requesterPlayerId : bigTurnOwnerId;
  if (owner != requesterPlayerId && owner != partner) return;
  // Places in the order start at 0, so among four players only a turn owned by the one at place 3
  // closes the round.
  if (players.GetPlayerOrderWithId(owner) != players.GetPlayersCount() - 1) return;

  const int32_t round = GetCurrentRoundNumber();
  world.Set(counter(), RoundCounter{round + 1});
  // The result holds the number before the change: going from round 4 to 5 stores 4.
  world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(requester, CurrentRoundChangedResult{round});
}

void CurrentRoundSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<CurrentRoundChangedResult>(entity)) return;
  world.Set(counter(), RoundCounter{world.Get<CurrentRoundChangedResult>(entity).PrevoiusRoundNumber});
}

}  // namespace game
