#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The forum tile Linus Pompeius: choosing a good when a province produces.
class LinusPompeiusSystem : public AutomaticTile<ForumTileType::LinusPompeius> {
public:
  Entity CreateNewActionEntity(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods, Entity refferedEntity);
};

}  // namespace game
