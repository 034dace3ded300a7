#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Donatus Pompeius: a province that produces also gives its coins.
class DonatusPompeiusSystem : public AutomaticTile<ForumTileType::DonatusPompeius> {
public:
  int32_t GetBonusCoins(Entity selectedProvince) const;
  /// The province that gives its coins after this action, or null. If the player can choose the good of the province,
  /// it gives the coins after his choice.
  Entity GetProvinceHarvestedBy(Entity action) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
};

}  // namespace game
