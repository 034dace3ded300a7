#pragma once

#include <vector>

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A free house in a brick city.
class NoviusSystem : public PlayableTile<ForumTileType::Novius> {
public:
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost);
};

}  // namespace game
