#pragma once

#include <array>

#include "game/ai/records/AISearchLimits.h"
#include "game/rules/model/Enumerations.h"

namespace game::ai {

/// What a forum tile is worth and when it acts.
struct AIForumTile {
  int32_t GetGainHeuristic(int32_t turnToEnd, const AISearchLimits& limits) const {
    return weigh(TileGainHeuristic, turnToEnd, limits);
  }
  int32_t GetOwnHeuristic(int32_t turnToEnd, const AISearchLimits& limits) const {
    return weigh(TileInHandHeuristic, turnToEnd, limits);
  }

  ForumTileType Type;
  // Early in the game and late.
  std::array<int32_t, 2> TileGainHeuristic;
  std::array<int32_t, 2> TileInHandHeuristic;
  /// The personality whose action the tile belongs to; NoType for a tile that is played on its own.
  PersonalityType ConnectedToPersonality;
  /// The rules apply it without a play of its own.
  bool PlayedAutomatic;

private:
  static int32_t weigh(const std::array<int32_t, 2>& values, int32_t turnToEnd, const AISearchLimits& limits) {
    const auto weights = limits.DefuzzGameStage(turnToEnd);
    return static_cast<int32_t>(weights[0] * static_cast<float>(values[0]) +
                                weights[1] * static_cast<float>(values[1]));
  }
};

const AIForumTile& GetForumTile(ForumTileType type);

}  // namespace game::ai
