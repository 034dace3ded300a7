#pragma once

#include <array>

#include "game/ai/records/AISearchLimits.h"
#include "game/rules/forum/ForumTileTable.h"

namespace game::ai {

/// The value of a forum tile for AI players, and how they use it.
struct AIForumTile {
  int32_t GetGainHeuristic(int32_t turnToEnd, const AISearchLimits& limits) const {
    return weigh({Worth.TakenEarly, Worth.TakenLate}, turnToEnd, limits);
  }
  int32_t GetOwnHeuristic(int32_t turnToEnd, const AISearchLimits& limits) const {
    return weigh({Worth.OwnedEarly, Worth.OwnedLate}, turnToEnd, limits);
  }

  ForumTileType Type;
  ForumTileWorth Worth;

private:
  static int32_t weigh(const std::array<int32_t, 2>& values, int32_t turnToEnd, const AISearchLimits& limits) {
    const auto weights = limits.DefuzzGameStage(turnToEnd);
    return static_cast<int32_t>(weights[0] * static_cast<float>(values[0]) +
                                weights[1] * static_cast<float>(values[1]));
  }
};

/// The values of a forum tile, which are all 0 for NoType.
AIForumTile GetForumTile(ForumTileType type);

}  // namespace game::ai
