#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// The forum tile Aulus Arcadius: every house costs one coin less.
class AulusArcadiusSystem : public AutomaticTile<ForumTileType::AulusArcadius> {
public:
  /// Whether the tile makes the houses of this building action cheaper.
  bool IsMoveLegal(Entity entity) const;
  void LowerCitiesCostIfPossible(int32_t playerId, std::vector<CostData>& cost) const;

  void AfterCurrentActionChanged(Entity requester, int32_t ownerId) override;
};

}  // namespace game
