/*
 * Moves one colonist from the first to the last place of a route and charges the steps to a budget
 * that several moves in a row share. TriggerMoveColonistsSystem supplies the budget, and each move
 * action keeps its own cost in DoneMovesCount, so the remainder is computed anew and not stored.
 * judge measures the route against that remainder; apply moves the colonist, records the cost and,
 * while steps are left, puts a further expected action on the timeline.
 */
#include "game/rules/board/MoveColonistsSystem.h"

#include <algorithm>

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/forum/CursusArcadiusSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity MoveColonistsSystem::GetNewMoveColonistsExpected(int32_t playerId, PersonalityType source) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, MoveColonistsE{});
  // The count is attached at creation, and apply and revert later set its value on the action.
  world.Add<DoneMovesCount>(expected);
  if (source != PersonalityType::NoType) world.Put(expected, PersonalitySource{source});
  return expected;
}

// Adds up the costs of the player's done moves as far as the trigger action, so earlier movements
// do not count. Moves that cost 2 and 1 since the trigger give 3; with a budget of 4, movesLeft is
// then 1.
int32_t MoveColonistsSystem::GetDoneMoves(int32_t playerId) const {
  int32_t moves = 0;
  for (const DoneMovesCount done :
       GetWorld()
           .GetSystem<TimelineSystem>()
           .GetAllDoneActionsComponentsOfTypeTillAnotherAction<DoneMovesCount, TriggerMoveColonistsA>(playerId)) {
    moves += done.Value;
  }
  return moves;
}

int32_t MoveColonistsSystem::movesLeft(int32_t playerId) const {
  return GetWorld().GetSystem<TriggerMoveColonistsSystem>().GetMaxPossibleMovesCountFromLastAction(playerId) -
         GetDoneMoves(playerId);
}

std::vector<Entity> MoveColonistsSystem::route(Entity action) const {
  std::vector<Entity> places;
  for (const auto& [place] : GetWorld().GetBuffer<MoveData>(action)) places.push_back(place);
  return places;
}

// The cost is the link distance less the free moves, so it can be lower than the distance: 3 links
// with 1 free move cost 2. Both judge and apply use this value, which keeps the limit and the
// recorded cost on the same scale.
int32_t MoveColonistsSystem::moveLength(Entity action) const {
  auto& world = GetWorld();
  const auto places = route(action);
  return world.GetSystem<BoardSystem>().GetLinkDistance(places) -
         world.GetSystem<CursusArcadiusSystem>().GetFreeMovesCount(action, places, world.Get<PlayerID>(action).Value);
}

/// Whether the player's colonists may pass a place. Colonists may pass wherever colonists of their type may stay, lines
/// that are only for passing, and certain lines on which the player has a colonist of the other type.
bool MoveColonistsSystem::MayPass(Entity place, ColonistType colonistType, int32_t playerId) const {
  auto& world = GetWorld();
  const auto& holders = world.GetSystem<ColonistHolderSystem>();
  if (holders.HasHolderOfType(place, colonistType)) return true;
  // A virtual holder settles the question by itself. If its types do not include this one, the
  // rule about the other kind of colonist below is not tried.
  if (world.Has<VirtualColonistHolder>(place)) {
    return Includes(world.Get<VirtualColonistHolder>(place).holderType, colonistType);
  }
  const auto otherKind =
      colonistType == ColonistType::LandColonist ? ColonistType::SeaColonist : ColonistType::LandColonist;
  return world.Has<AllowPassOverIfColonistPresent>(place) && holders.GetColonistsCount(place, otherKind, playerId) > 0;
}

// The order of the checks matters. The route must be known to be non-empty before front and back
// are read, and its places must have a board index before the distance is measured. The first
// check that fails decides the status.
ActionStatus MoveColonistsSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto& board = world.GetSystem<BoardSystem>();
  const auto& holders = world.GetSystem<ColonistHolderSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const ColonistType colonistType = world.Get<MoveColonistsA>(action).ColonistType;
  const auto places = route(action);

  if (colonistType == ColonistType::NoType) return ActionStatus::InvalidColonistType;
  const int32_t left = movesLeft(player);
  if (left < 1) return ActionStatus::NoMoreMovesLeft;
  if (places.empty()) return ActionStatus::EmptyMovesList;
  if (std::ranges::any_of(places, [&](Entity place) { return board.GetIndex(place) < 0; })) {
    return ActionStatus::EntityLacksComponent;
  }
  if (moveLength(action) > left) return ActionStatus::NoMoreMovesLeft;
  for (size_t i = 0; i < places.size(); ++i) {
    // Both ends need a real holder, because a colonist stands there, while places between them
    // need only be passable. On a route A, B, C, the places A and C are tested with
    // HasHolderOfType and B with MayPass.
    const bool isEnd = i == 0 || i + 1 == places.size();
    const bool mayUse =
        isEnd ? holders.HasHolderOfType(places[i], colonistType) : MayPass(places[i], colonistType, player);
    if (!mayUse) return ActionStatus::EntityLacksComponent;
  }
  if (holders.GetColonistsCount(places.front(), colonistType, player) <= 0) return ActionStatus::NoClonistsOnPlace;
  // The count is asked for with -1 instead of the player's number, since the end must be empty and
  // not merely free of the mover's own colonists. Places with AllowMultipleColonistsTag are
  // exempt.
  if (holders.GetColonistsCount(places.back(), colonistType, -1) > 0 &&
      !world.Has<AllowMultipleColonistsTag>(places.back())) {
    return ActionStatus::FinishLineOfMoveMustBeEmpty;
  }
  return board.ArePlacesLinked(places, colonistType, player) ? ActionStatus::OK : ActionStatus::LinesAreNotLinked;
}

void MoveColonistsSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& holders = world.GetSystem<ColonistHolderSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const ColonistType colonistType = world.Get<MoveColonistsA>(action).ColonistType;
  const auto places = route(action);
  holders.ChangeColonistsCount(action, player, colonistType, -1, places.front(), true);
  holders.ChangeColonistsCount(action, player, colonistType, 1, places.back(), true);

  const int32_t length = moveLength(action);
  world.Set(action, DoneMovesCount{length});
  // A follow-up needs a cost strictly below movesLeft: if that returns 4, a cost of 3 brings
  // another action and a cost of 4 ends the movement. The follow-up takes over the personality
  // source of this action.
  if (length < movesLeft(player)) {
    world.GetSystem<TimelineSystem>().After(action).Add(
        GetNewMoveColonistsExpected(player, world.GetSystem<SourcesSystem>().GetPersonalitySource(action)));
  }
}

// Only the cost is reset here. With 0, the action adds nothing to the sum in GetDoneMoves, so its
// steps are available again.
void MoveColonistsSystem::revert(Entity action) {
  GetWorld().Set(action, DoneMovesCount{0});
}

}  // namespace game
