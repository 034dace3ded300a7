#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A coin more for every good sold.
class GaiusMarcellusSystem : public AutomaticTile<ForumTileType::GaiusMarcellus> {
public:
  int32_t GreatenCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount) const;
};

}  // namespace game
