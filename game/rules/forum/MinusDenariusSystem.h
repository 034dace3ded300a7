#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A sale at any time, for less.
class MinusDenariusSystem : public PlayableTile<ForumTileType::MinusDenarius> {
public:
  void AddModificationIfNeeded(Entity requester, Entity newExpected);
  int32_t DecreaseCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount) const;
};

}  // namespace game
