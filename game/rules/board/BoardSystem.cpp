#include "game/rules/board/BoardSystem.h"

#include <algorithm>

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

void BoardSystem::OnCreate() {
  colonistHolderSystem = &GetWorld().GetSystem<ColonistHolderSystem>();
  linesSystem = &GetWorld().GetSystem<LinesSystem>();
}

int32_t BoardSystem::GetIndex(Entity place) const {
  if (!GetWorld().Has<ArrayIndex>(place)) return -1;
  const int32_t index = GetWorld().Get<ArrayIndex>(place).Index;
  return index >= 0 && index < map.ArrSize() ? index : -1;
}

std::vector<std::pair<Entity, int32_t>> BoardSystem::GetAllLinkedEntities() const {
  std::vector<std::pair<Entity, int32_t>> places;
  for (const Entity place : GetWorld().Entities(engine::With<ArrayIndex>())) {
    places.emplace_back(place, GetWorld().Get<ArrayIndex>(place).Index);
  }
  return places;
}

ActionStatus BoardSystem::SetupColonists() {
  auto& world = GetWorld();
  const auto& rules = world.GetSystem<RulesSystem>();
  const auto& players = world.GetSystem<PlayersSystem>();
  const auto startingPlaces = world.GetSystem<StartingPlaceSystem>().GetAllStartPosition();
  for (const PlayerData& player : players.GetPlayersData()) {
    // The second member of a team chooses later where his colonists start. Only his ship at sea is placed now, on maps
    // with harbours.
    ColonistType allowed = ColonistType::SeaAndLandColonist;
    if (players.IsPlayerWithIdASecondTeammate(player.PlayerId)) {
      allowed = rules.GetMapRules().Harbors ? ColonistType::SeaColonist : ColonistType::NoType;
    }
    for (const Entity place : startingPlaces) {
      for (const ColonistType kind : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
        if (!Includes(allowed, kind) || !Includes(world.Get<StartingPlace>(place).ColonistType, kind)) continue;
        const auto status = colonistHolderSystem->ChangeColonistsCount({}, player.PlayerId, kind, 1, place, false);
        if (status != ActionStatus::OK) return status;
      }
    }
  }
  return ActionStatus::OK;
}

std::vector<Entity> BoardSystem::GetPossibleMovesList(int32_t playerId, ColonistType colonistType,
                                                      Entity startPlace) const {
  std::vector<Entity> places;
  if (colonistHolderSystem->GetColonistsCount(startPlace, colonistType, playerId) <= 0) return places;
  const int32_t start = GetIndex(startPlace);
  for (int32_t x = 0; start >= 0 && x < map.ArrSize(); ++x) {
    if (map.ConnectionExists(start, x) && map.GetConnectionType(start, x) == colonistType) {
      places.push_back(map.ConnectedEntities[x]);
    }
  }
  return places;
}

bool BoardSystem::ArePlacesLinked(const std::vector<Entity>& places, ColonistType colonistType,
                                  int32_t playerId) const {
  if (places.size() < 2) return false;
  const auto isLinkedOn = [&](const ConnectionMap& links) {
    for (size_t i = 1; i < places.size(); ++i) {
      const int32_t from = GetIndex(places[i - 1]);
      const int32_t to = GetIndex(places[i]);
      if (from < 0 || to < 0 || !links.ConnectionExists(from, to)) return false;
    }
    return true;
  };
  return linesSystem->MapContainsDynamicLinks() ? isLinkedOn(GetMapWithDynamicLinks(colonistType, playerId))
                                                : isLinkedOn(map);
}

int32_t BoardSystem::GetLinkDistance(const std::vector<Entity>& places) const {
  int32_t distance = 0;
  for (size_t i = 1; i < places.size(); ++i) {
    distance += map.GetConnectionLength(GetIndex(places[i - 1]), GetIndex(places[i]));
  }
  return distance;
}

ConnectionMap BoardSystem::GetMapWithDynamicLinks(ColonistType linkType, int32_t playerId) const {
  auto& world = GetWorld();
  const auto otherKind =
      linkType == ColonistType::LandColonist ? ColonistType::SeaColonist : ColonistType::LandColonist;
  ConnectionMap links = map;
  for (const Entity line : linesSystem->GetAllLines()) {
    if (!world.Has<AllowPassOverIfColonistPresent>(line) ||
        colonistHolderSystem->GetColonistsCount(line, otherKind, playerId) <= 0) {
      continue;
    }
    const int32_t row = GetIndex(line);
    const auto ends = linesSystem->GetEnds(line);
    for (const Entity end : ends) links.SetConnection(GetIndex(end), row, 1, linkType);
    for (const Entity other : linesSystem->GetAllLines()) {
      if (!colonistHolderSystem->HasHolderOfType(other, linkType)) continue;
      const auto otherEnds = linesSystem->GetEnds(other);
      if (std::ranges::find_first_of(ends, otherEnds) == ends.end()) continue;
      links.SetConnection(row, GetIndex(other), 1, linkType);
      links.SetConnection(GetIndex(other), row, 1, linkType);
    }
  }
  return links;
}

std::unordered_map<Entity, bool> BoardSystem::GetOccupationDict() const {
  auto& world = GetWorld();
  std::unordered_map<Entity, bool> occupation;
  const auto places =
      world.Entities(engine::Filter().Any<LandColonistHolder, SeaColonistHolder>().Without<CityTypeComponent>());
  for (const Entity place : places) {
    occupation[place] =
        !world.Has<AllowMultipleColonistsTag>(place) && colonistHolderSystem->GetColonistsCount(place) > 0;
  }
  return occupation;
}

}  // namespace game
