#pragma once

#include <array>
#include <cstdint>

#include "game/foundation/Enums.h"

namespace game::ai {

/// What makes the strengths of AI players differ, besides the depth of their search.
struct AISearchLimits {
  /// How often the planning of houses tries another order.
  int32_t ArchitectBanLoop = 5;
  /// How much of what the others gain from a province counts: 0 nothing, 1 half, 2 all of it.
  int32_t MaxOtherGain = 1;
  int32_t ClosestSearch = 1;

  // Stages of the game, in turns that are left. From the opening to the middle, to the full count of points.
  int32_t TRANSFER_FROM_START_HEUR_TO_MIDDLE_HEUR_EDD_TURN = 12;
  int32_t TRANSFER_FROM_MIDDLE_HEUR_TO_NORMAL_POINT_START_TURN = 18;
  int32_t FULL_END_GAME_POINTS_CALCULATION_TURN = 3;

  /// How heavily it counts when an Architect comes later in a line. Hard players would otherwise go on trading when
  /// they could build.
  int32_t DelayOfArchitect = 1;
  /// The same in team play, of any strength, and for purchases of cards, too: partners would put them off for ever.
  static constexpr int32_t DelayOfGrowthInTeams = 15;

  /// How many points the card that a partner suggests may cost. A plainly better one is played in its place.
  static constexpr int32_t PointsForSuggestion = 3;

  /// Every so many turns the player doesn't see his best card; 0 for never.
  int32_t TurnsPerMissedCard = 0;

  /// How easy and medium players keep from running away.
  struct HoldingBack {
    /// How many points they plan to be ahead of the best rival at most. Below 0 they stay behind him.
    int32_t PointsEasy, PointsMedium;
    /// A usual game is over by then. This one lasts because they wait for somebody who cannot catch up.
    int32_t LastTurn;
    /// So many rounds before the end they stop holding back.
    int32_t FinalRounds;
  };
  static constexpr HoldingBack AgainstPeople = {-18, 6, 50, 0};
  static constexpr HoldingBack AmongAIPlayers = {10, 15, 30, 7};

  static constexpr AISearchLimits Of(PlayerType level) {
    switch (level) {
      case PlayerType::AIEasy:
        return {1, 0, 0, 16, 24, -90, 1, 2};
      case PlayerType::AIMedium:
        return {2, 1, 1, 14, 22, 0, 1};
      case PlayerType::AIHard:
        return {7, 2, 1, 12, 19, 4, 15};
      default:
        return {};
    }
  }

  /// How much the early and the late value of a thing count with so many turns left.
  constexpr std::array<float, 2> DefuzzGameStage(int32_t turnToEnd) const {
    const int32_t upper = TRANSFER_FROM_MIDDLE_HEUR_TO_NORMAL_POINT_START_TURN;
    const int32_t lower = FULL_END_GAME_POINTS_CALCULATION_TURN;
    if (turnToEnd > upper) return {1, 0};
    if (turnToEnd <= lower) return {0, 1};
    return Blend(turnToEnd);
  }
  constexpr std::array<float, 2> Blend(int32_t turnToEnd) const {
    const int32_t upper = TRANSFER_FROM_MIDDLE_HEUR_TO_NORMAL_POINT_START_TURN;
    const int32_t lower = FULL_END_GAME_POINTS_CALCULATION_TURN;
    const auto width = static_cast<float>(upper - lower);
    return {static_cast<float>(turnToEnd) / width, static_cast<float>(upper - turnToEnd - lower) / width};
  }
};

}  // namespace game::ai
