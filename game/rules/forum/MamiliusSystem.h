#pragma once

#include <vector>

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Houses without paying bricks.
class MamiliusSystem : public PlayableTile<ForumTileType::Mamilius> {
public:
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost);
};

}  // namespace game
