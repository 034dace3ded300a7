#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Gaius Marcellus: one more coin for each sold good.
class GaiusMarcellusSystem : public AutomaticTile<ForumTileType::GaiusMarcellus> {
public:
  static constexpr int32_t HowMuchMore = 1;

  int32_t GreatenCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
};

}  // namespace game
