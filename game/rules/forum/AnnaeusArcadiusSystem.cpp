#include "game/rules/forum/AnnaeusArcadiusSystem.h"

#include <algorithm>
#include <ranges>

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {
namespace {

void addOnce(std::vector<Entity>& list, Entity entity) {
  if (std::ranges::find(list, entity) == list.end()) list.push_back(entity);
}

}  // namespace

bool AnnaeusArcadiusSystem::IsMoveLegal(Entity entity, const std::vector<Entity>& choosenPlaces) const {
  if (!GetWorld().Has<BuildUsingOneOtherAdjacentColonist>(entity)) return false;
  const auto legal = GetWorld().GetBuffer<BuildUsingOneOtherAdjacentColonist>(entity);
  return std::ranges::all_of(choosenPlaces, [&](Entity place) {
    return std::ranges::find(legal, place, &BuildUsingOneOtherAdjacentColonist::LegalPlace) != legal.end();
  });
}

void AnnaeusArcadiusSystem::AfterCurrentActionChanged(Entity requester, int32_t) {
  auto& world = GetWorld();
  for (const Entity building :
       world.Entities(engine::With<BuildHousesE, PlayerID, CurrentActionTag>()
                          .Without<DoneActionTag, BuildUsingOneOtherAdjacentColonist, FreeHouseBuildingTag>())) {
    if (furtherCities(building).empty()) continue;
    world.GetSystem<AddAndRemoveComponentsSystem>().AddComponent<BuildUsingOneOtherAdjacentColonist>(requester,
                                                                                                     building, true);
    listFurtherCities(building);
  }
}

void AnnaeusArcadiusSystem::UpdateFurtherCities() {
  for (const Entity building :
       GetWorld().Entities(engine::With<BuildHousesE, BuildUsingOneOtherAdjacentColonist>().Without<DoneActionTag>())) {
    listFurtherCities(building);
  }
}

void AnnaeusArcadiusSystem::listFurtherCities(Entity building) {
  const auto legal = GetWorld().GetBuffer<BuildUsingOneOtherAdjacentColonist>(building);
  legal.Clear();
  for (const Entity city : furtherCities(building)) legal.Add({city});
}

/// The additional cities that the tile offers: cities at lines with other players' colonists, next to a line with a
/// colonist of the builder.
std::vector<Entity> AnnaeusArcadiusSystem::furtherCities(Entity building) const {
  auto& world = GetWorld();
  const auto& board = world.GetSystem<BoardSystem>();
  const auto& holders = world.GetSystem<ColonistHolderSystem>();
  const int32_t player = world.Get<PlayerID>(building).Value;

  std::vector<Entity> neighbours;
  for (const Entity line : world.GetSystem<LinesSystem>().GetLinesWithColonistsOfPlayer(player)) {
    for (const Entity place : board.Map().GetConnectedEntities(board.GetIndex(line))) addOnce(neighbours, place);
  }
  const auto holdsOthersColonist = [&](Entity place, ColonistType type) {
    return holders.GetColonistsCount(place, type, -1) > holders.GetColonistsCount(place, type, player);
  };
  const auto offered = world.GetBuffer<BuildHousesE>(building);
  std::vector<Entity> cities;
  for (const Entity place : std::views::reverse(neighbours)) {
    if (!world.Has<LinkedCity>(place)) continue;
    if (!holdsOthersColonist(place, ColonistType::SeaColonist) &&
        !holdsOthersColonist(place, ColonistType::LandColonist))
      continue;
    for (const auto& [city] : world.GetBuffer<LinkedCity>(place)) {
      if (std::ranges::find(offered, city, &BuildHousesE::LegalPlace) != offered.end()) continue;
      if (world.GetSystem<CitiesSystem>().CanPlayerBuildHouseInACity(player, city)) addOnce(cities, city);
    }
  }
  return cities;
}

}  // namespace game
