/*
 * Keeps the title as a tag component on a player's entity and moves it along the turn order.
 * Queries go through holder(), so there is no separate copy of the holder to keep in step. Passing
 * goes through AddAndRemoveComponentsSystem with the requester, while the Force functions change
 * the world directly.
 */
#include "game/rules/cards/PraefectusMagnusSystem.h"

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

Entity PraefectusMagnusSystem::holder() const {
  return GetWorld().First(engine::With<PraefectusMagnusTag, PlayerID, Order>());
}

bool PraefectusMagnusSystem::PassPreafectusMagnusTagToTheNextPlayer(Entity requester, bool addResult) {
  auto& world = GetWorld();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  const Entity giver = holder();
  if (!giver) return false;
  const Entity receiver =
      world.GetSystem<PlayersSystem>().GetPreviousPlayerBasedOnGivenOrder(world.Get<Order>(giver).Value);
  // Both ends are known before the tag moves, so a failed pass leaves the title where it was.
  if (!receiver) return false;
  components.RemoveComponent<PraefectusMagnusTag>(requester, giver, addResult);
  components.AddComponent<PraefectusMagnusTag>(requester, receiver, addResult);
  return true;
}

int32_t PraefectusMagnusSystem::GetPlayerIdWithPreafectusMagnusTag() const {
  return holder() ? GetWorld().Get<PlayerID>(holder()).Value : LogicConsts::InvalidId;
}

int32_t PraefectusMagnusSystem::GetOrderIdWithPreafectusMagnusTag() const {
  return holder() ? GetWorld().Get<Order>(holder()).Value : LogicConsts::InvalidId;
}

int32_t PraefectusMagnusSystem::GetDistanceToPreafectusMagnusTagWithGivenOrderId(
    int32_t playerId, int32_t currentOrderIdWithPreafectusMagnus) const {
  const auto& players = GetWorld().GetSystem<PlayersSystem>();
  const int32_t order = players.GetPlayerOrderWithId(playerId);
  // Without this test, a missing title (-1) and order 0 among four players would give -1 + 4 = 3,
  // which looks like a real distance.
  if (order == LogicConsts::InvalidId || currentOrderIdWithPreafectusMagnus == LogicConsts::InvalidId) {
    return LogicConsts::InvalidId;
  }
  const int32_t distance = currentOrderIdWithPreafectusMagnus - order;
  // The title moves to lower orders and wraps round: with four players, holder 1 and player 3 give
  // 1 - 3 = -2, then -2 + 4 = 2 passes.
  return distance >= 0 ? distance : distance + players.GetPlayersCount();
}

bool PraefectusMagnusSystem::AddBonusIfNeeded(int32_t playerId, GoodTypeWithQuantity& goodTypeWithQuantity) const {
  // With no holder the id getter returns InvalidId too, so an invalid playerId would otherwise
  // match and get the bonus.
  if (playerId == LogicConsts::InvalidId || GetPlayerIdWithPreafectusMagnusTag() != playerId) return false;
  ++goodTypeWithQuantity.Quantity;
  return true;
}

void PraefectusMagnusSystem::ForceRemovePraefectusMagnus() {
  GetWorld().Remove<PraefectusMagnusTag>(holder());
}

void PraefectusMagnusSystem::ForceAddPraefectusMagnus(Entity playerEntity) {
  GetWorld().Add<PraefectusMagnusTag>(playerEntity);
}

}  // namespace game
