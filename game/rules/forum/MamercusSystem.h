#pragma once

#include <vector>

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// One house without paying its coins.
class MamercusSystem : public PlayableTile<ForumTileType::Mamercus> {
public:
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost);
};

}  // namespace game
