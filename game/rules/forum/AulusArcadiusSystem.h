#pragma once

#include <vector>

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Every house costs a coin less.
class AulusArcadiusSystem : public AutomaticTile<ForumTileType::AulusArcadius> {
public:
  bool IsMoveLegal(Entity entity) const;
  void LowerCitiesCostIfPossible(int32_t playerId, std::vector<CostData>& cost);
};

}  // namespace game
