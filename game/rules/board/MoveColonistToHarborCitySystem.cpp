/*
 * Moves one colonist of a player from a starting place at sea to a city that carries the
 * HarborTag. The answer names only the type and the city; the origin is found by startOf, which
 * IsThisActionPossible, judge and apply share, so they agree on where the colonist comes from. The
 * move itself is a pair of count changes in ColonistHolderSystem.
 */
#include "game/rules/board/MoveColonistToHarborCitySystem.h"

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"

namespace game {

Entity MoveColonistToHarborCitySystem::CreateMoveColonistToHarboCityExpected(int32_t playerId, bool skippable) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, skippable ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped,
      MoveColonistToHarborCityE{});
}

/// The first starting place at sea with a colonist of the player, or null.
Entity MoveColonistToHarborCitySystem::startOf(int32_t playerId, ColonistType colonistType) const {
  const auto& holders = GetWorld().GetSystem<ColonistHolderSystem>();
  for (const Entity place : GetWorld().GetSystem<StartingPlaceSystem>().GetAllSeaStartingPlaces()) {
    if (holders.GetColonistsCount(place, colonistType, playerId) > 0) return place;
  }
  return {};
}

// Needs an origin and at least one harbour city of the player. Whether a certain city can hold
// this type of colonist is left to judge.
bool MoveColonistToHarborCitySystem::IsThisActionPossible(int32_t playerId, ColonistType colonistType) const {
  return startOf(playerId, colonistType) &&
         !GetWorld().GetSystem<CitiesSystem>().GettAllHarborCitiesOfPlayer(playerId).empty();
}

ActionStatus MoveColonistToHarborCitySystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto [colonistType, city] = world.Get<MoveColonistToHarborCityA>(action);
  if (!world.Has<HarborTag>(city) || !world.GetSystem<ColonistHolderSystem>().HasHolderOfType(city, colonistType)) {
    return ActionStatus::IllegalPlaceForAColonist;
  }
  return startOf(player, colonistType) ? ActionStatus::OK : ActionStatus::PlayerHasNoColonists;
}

void MoveColonistToHarborCitySystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& holders = world.GetSystem<ColonistHolderSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto [colonistType, city] = world.Get<MoveColonistToHarborCityA>(action);
  // The origin is looked up while the colonist is still counted there. If the player has colonists
  // at two sea places, the one that comes first in the list moves. A null origin is not tested
  // here, because judge answers PlayerHasNoColonists in that case.
  holders.ChangeColonistsCount(action, player, colonistType, -1, startOf(player, colonistType), true);
  holders.ChangeColonistsCount(action, player, colonistType, 1, city, true);
}

}  // namespace game
