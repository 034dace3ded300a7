#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Annaeus Arcadius: building next to another player's colonist.
class AnnaeusArcadiusSystem : public AutomaticTile<ForumTileType::AnnaeusArcadius> {
public:
  /// Whether the tile allows this building action to build in these cities, which the player's own colonists don't
  /// reach.
  bool IsMoveLegal(Entity entity, const std::vector<Entity>& choosenPlaces) const;
  /// Updates the additional cities in all pending building actions for which the tile counts.
  void UpdateFurtherCities();

  void AfterCurrentActionChanged(Entity requester, int32_t ownerId) override;

private:
  void listFurtherCities(Entity building);
  std::vector<Entity> furtherCities(Entity building) const;
};

}  // namespace game
