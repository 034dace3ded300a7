#pragma once

#include <array>
#include <cstdint>

#include "game/foundation/Enums.h"

namespace game::ai {

/// Parameters of the AI players' strengths, besides the depth of their search.
struct AISearchLimits {
  /// How many building plans are tried for an Architect in each order of cities. Each plan starts with another city.
  int32_t ArchitectBanLoop = 5;
  /// How much the opponents' gain counts when a province is harvested: 0 not at all, 1 by half, 2 fully.
  int32_t MaxOtherGain = 1;
  int32_t ClosestSearch = 1;

  // Limits between the stages of the game, in turns. The first limit counts turns since the start of the game, the
  // third limit turns until its end. The second limit is used for both counts.
  int32_t TRANSFER_FROM_START_HEUR_TO_MIDDLE_HEUR_EDD_TURN = 12;
  int32_t TRANSFER_FROM_MIDDLE_HEUR_TO_NORMAL_POINT_START_TURN = 18;
  int32_t FULL_END_GAME_POINTS_CALCULATION_TURN = 3;

  /// How heavily a delay of the Architect within a line of moves counts. Without this penalty, hard players would go on
  /// trading when they could build.
  int32_t DelayOfArchitect = 1;
  /// Replaces DelayOfArchitect in team play, for all strengths and also for purchases of cards. Otherwise, partners
  /// would put off building and buying for ever.
  static constexpr int32_t DelayOfGrowthInTeams = 15;

  /// The player overlooks his best card once in this number of turns. 0 for never.
  int32_t TurnsPerMissedCard = 0;

  /// Limits the lead of easy and medium players.
  struct HoldingBack {
    /// The greatest lead over the best rival that these players plan, in victory points. Negative if they stay behind
    /// him.
    int32_t PointsEasy, PointsMedium;
    /// The last turn in which these players hold back. A longer game is unusual, and only goes on because they wait for
    /// a rival who can't catch up.
    int32_t LastTurn;
    /// How many rounds before the end of the game these players stop holding back.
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

  /// The factors by which the early and the late value of a thing count when this number of turns is left.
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
