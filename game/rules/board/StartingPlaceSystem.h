#pragma once

#include <string_view>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Where colonists start: in cities, or on places at sea.
class StartingPlaceSystem : public engine::System {
public:
  Entity CreateSeaStartingPlace(std::string_view entityName);

  std::vector<Entity> GetAllStartPosition() const;
  std::vector<Entity> GetAllSeaStartingPlaces() const;
  std::vector<Entity> GetSeaStartingPlacesWithColonistOfPlayer(int32_t playerId) const;
};

}  // namespace game
