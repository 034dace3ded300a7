/*
 * Creates starting places at sea and finds starting places by the components they carry, without
 * keeping a list of its own. A place at sea gets a name and a holder for sea colonists but no city
 * type, and the lookup relies on this difference.
 */
#include "game/rules/board/StartingPlaceSystem.h"

#include <algorithm>

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/PlaceName.h"
#include "game/rules/model/CustomIDSystem.h"

namespace game {

Entity StartingPlaceSystem::CreateSeaStartingPlace(std::string_view entityName) {
  auto& world = GetWorld();
  const Entity place = world.GetSystem<CustomIDSystem>().CreateEntityWithCustomID<Name, StartingPlace>();
  world.Set(place, PlaceName(entityName));
  world.GetSystem<ColonistHolderSystem>().SetupColonistsHolder(place, ColonistType::SeaColonist);
  return place;
}

std::vector<Entity> StartingPlaceSystem::GetAllStartPosition() const {
  return GetWorld().Entities(engine::With<StartingPlace>());
}

// A sea holder alone does not prove that a place lies at sea, since a starting city can have one
// too. Excluding land holders and city types leaves out such cities.
std::vector<Entity> StartingPlaceSystem::GetAllSeaStartingPlaces() const {
  return GetWorld().Entities(
      engine::With<StartingPlace, SeaColonistHolder>().Without<LandColonistHolder, CityTypeComponent>());
}

std::vector<Entity> StartingPlaceSystem::GetSeaStartingPlacesWithColonistOfPlayer(int32_t playerId) const {
  auto places = GetAllSeaStartingPlaces();
  std::erase_if(places, [&](Entity place) {
    // A negative number stands for no player and gives an empty list, without asking for any
    // counts.
    return playerId < 0 || GetWorld().GetSystem<ColonistHolderSystem>().GetColonistsCount(
                               place, ColonistType::SeaColonist, playerId) <= 0;
  });
  return places;
}

}  // namespace game
