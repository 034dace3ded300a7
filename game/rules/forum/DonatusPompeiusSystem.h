#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// A harvested province pays its coins, too.
class DonatusPompeiusSystem : public AutomaticTile<ForumTileType::DonatusPompeius> {
public:
  int32_t GetBonusCoins(Entity selectedProvince) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;

private:
  Entity harvestedBy(Entity action) const;
};

}  // namespace game
