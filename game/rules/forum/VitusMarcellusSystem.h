#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodType.h"

namespace game {

/// The forum tile Vitus Marcellus: two more coins for each sold wine.
class VitusMarcellusSystem : public AutomaticTile<ForumTileType::VitusMarcellus> {
public:
  static constexpr int32_t HowMuchMoreForAWine = 2;

  int32_t GreatenCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount,
                                    GoodType goodSold) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
};

}  // namespace game
