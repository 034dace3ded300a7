#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The good of a harvested province may be sold at once.
class ClaudiusPompeiusSystem : public AutomaticTile<ForumTileType::ClaudiusPompeius> {
public:
  Entity CreateNewActionEntity(int32_t playerId, Entity referedEntity,
                               const GoodTypeWithQuantity& goodTypeWithQuantity);
};

}  // namespace game
