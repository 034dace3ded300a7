#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Donatus Pompeius: a province that produces also gives its coins.
class DonatusPompeiusSystem : public AutomaticTile<ForumTileType::DonatusPompeius> {
public:
  int32_t GetBonusCoins(Entity selectedProvince) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;

private:
  Entity harvestedBy(Entity action) const;
};

}  // namespace game
