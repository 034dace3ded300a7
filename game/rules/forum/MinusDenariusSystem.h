#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Minus Denarius: selling goods once per turn, for fewer coins.
class MinusDenariusSystem : public PlayableTile<ForumTileType::MinusDenarius> {
public:
  static constexpr int32_t HowMuchLess = 2;

  /// Marks the sales that follow from this tile's trade, so that they bring fewer coins.
  void AddModificationIfNeeded(Entity requester, Entity newExpected);
  int32_t DecreaseCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount) const;
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
