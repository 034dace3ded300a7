#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A free brick when buying.
class FaustusMarcellusSystem : public AutomaticTile<ForumTileType::FaustusMarcellus> {
public:
  int32_t GetLoweredCostIfNeeded(Entity entity, int32_t currentCost, GoodType boughtGood) const;
};

}  // namespace game
