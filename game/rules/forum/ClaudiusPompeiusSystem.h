#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The forum tile Claudius Pompeius: the bonus good of a province that produces may be sold at once.
class ClaudiusPompeiusSystem : public AutomaticTile<ForumTileType::ClaudiusPompeius> {
public:
  Entity CreateNewActionEntity(int32_t playerId, Entity referedEntity,
                               const GoodTypeWithQuantity& goodTypeWithQuantity);
};

}  // namespace game
