#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Two coins more for every wine sold.
class VitusMarcellusSystem : public AutomaticTile<ForumTileType::VitusMarcellus> {
public:
  int32_t GreatenCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount,
                                    GoodType goodSold) const;
};

}  // namespace game
