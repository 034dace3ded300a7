/*
 * Keeps the numbers of colonists in one list per colonist type on each place, with the player id
 * as the index. SetupColonistsHolder has to fill these lists first, since the other methods reach
 * them through visitHolder and treat a missing list as a type that the place doesn't take. Changes
 * go through ChangeColonistsCount, which can leave a ColonistsCountChangedResult, and UndoResult
 * reads such a result and applies the opposite change.
 */
#include "game/rules/board/ColonistHolderSystem.h"

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

/// Calls `visit` with the list that counts each player's colonists of this type. Returns false if the place doesn't
/// take this type.
template <typename World, typename Visitor>
bool visitHolder(World& world, Entity place, ColonistType colonistType, Visitor visit) {
  // The type must be exactly one of the two. A combination of both matches neither branch, even on
  // a place that takes both.
  if (colonistType == ColonistType::LandColonist && world.template Has<LandColonistHolder>(place)) {
    visit(world.template GetBuffer<LandColonistHolder>(place));
    return true;
  }
  if (colonistType == ColonistType::SeaColonist && world.template Has<SeaColonistHolder>(place)) {
    visit(world.template GetBuffer<SeaColonistHolder>(place));
    return true;
  }
  return false;
}

}  // namespace

void ColonistHolderSystem::SetupColonistsHolder(Entity place, ColonistType colonistType) {
  auto& world = GetWorld();
  if (Includes(colonistType, ColonistType::LandColonist)) world.Add<LandColonistHolder>(place);
  if (Includes(colonistType, ColonistType::SeaColonist)) world.Add<SeaColonistHolder>(place);
  const int32_t players = world.GetSystem<PlayersSystem>().GetPlayersCount();
  for (const ColonistType kind : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
    visitHolder(world, place, kind, [&](const auto& holder) {
      // One zero per player, so that the player id can serve as the index. With 3 players, the
      // valid ids are 0 to 2.
      for (int32_t player = 0; player < players; ++player) holder.Add({0});
    });
  }
}

int32_t ColonistHolderSystem::GetColonistsCount(Entity place, ColonistType colonistType, int32_t playerId) const {
  int32_t count = 0;
  visitHolder(GetWorld(), place, colonistType, [&](const auto& holder) {
    for (int32_t player = 0; player < holder.Length(); ++player) {
      if (playerId == -1 || playerId == player) count += holder[player].ColonistsCount;
    }
  });
  return count;
}

int32_t ColonistHolderSystem::GetColonistsCount(Entity place) const {
  return GetColonistsCount(place, ColonistType::LandColonist, -1) +
         GetColonistsCount(place, ColonistType::SeaColonist, -1);
}

int32_t ColonistHolderSystem::PlayerIdWihColonist(Entity place, ColonistType colonistType) const {
  int32_t found = -1;
  visitHolder(GetWorld(), place, colonistType, [&](const auto& holder) {
    // Goes from the last player to the first, so that the lowest id remains: with colonists of
    // players 1 and 3, found becomes 3 and then 1.
    for (int32_t player = holder.Length() - 1; player >= 0; --player) {
      if (holder[player].ColonistsCount > 0) found = player;
    }
  });
  return found;
}

bool ColonistHolderSystem::HasHolderOfType(Entity place, ColonistType colonistType) const {
  return visitHolder(GetWorld(), place, colonistType, [](const auto&) {});
}

ActionStatus ColonistHolderSystem::ChangeColonistsCount(Entity requester, int32_t playerId, ColonistType colonistType,
                                                        int32_t change, Entity place, bool addResult) {
  auto& world = GetWorld();
  if (!world.Exists(place)) return ActionStatus::EntityDoesNotExist;
  // This status remains if the place has no list for the type, because the visitor then never
  // runs.
  ActionStatus status = ActionStatus::InvalidColonistType;
  visitHolder(world, place, colonistType, [&](const auto& holder) {
    if (playerId < 0 || playerId >= holder.Length()) {
      status = ActionStatus::InvalidPlayerID;
    } else if (holder[playerId].ColonistsCount + change < 0) {
      // With 2 colonists, a change of -3 would give -1, so the count stays at 2 and no result is
      // added.
      status = ActionStatus::ColonistsCountCannotBeNegative;
    } else {
      holder[playerId].ColonistsCount += change;
      status = ActionStatus::OK;
    }
  });
  if (status == ActionStatus::OK && addResult) {
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(
        requester, ColonistsCountChangedResult{change, place, colonistType, playerId});
  }
  return status;
}

void ColonistHolderSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<ColonistsCountChangedResult>(entity)) return;
  const auto [change, place, colonistType, player] = world.Get<ColonistsCountChangedResult>(entity);
  // A change of -2 is undone with +2. The false keeps the undo from adding a result of its own.
  ChangeColonistsCount(entity, player, colonistType, -change, place, false);
}

}  // namespace game
