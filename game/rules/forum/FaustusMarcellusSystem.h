#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodType.h"

namespace game {

/// The forum tile Faustus Marcellus: a free brick when buying goods.
class FaustusMarcellusSystem : public AutomaticTile<ForumTileType::FaustusMarcellus> {
public:
  static constexpr GoodType GoodTypeThatReactsWith = GoodType::BRICK;

  int32_t GetLoweredCostIfNeeded(Entity entity, int32_t currentCost, GoodType boughtGood) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
};

}  // namespace game
