#pragma once

#include <vector>

#include "engine/world/Buffer.h"
#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A house in a salt city for a tool only.
class MarcusSystem : public PlayableTile<ForumTileType::Marcus> {
public:
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost,
                 const engine::Buffer<BuildHousesA>& buildHousesABuffer);
};

}  // namespace game
