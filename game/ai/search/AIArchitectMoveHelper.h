#pragma once

#include <boost/container/static_vector.hpp>
#include <vector>

#include "game/ai/search/AIVertex.h"
#include "game/ai/valuation/AIHeuristicManager.h"

namespace game::ai {

/// A plan for an Architect: the moves of colonists, and the houses in the order in which they are built.
struct AIColonistHelperResult {
  std::vector<AiColonistHelperMoveInfo> moveInfos;
  /// The cities in which houses are built, in their order. Cities are numbered as in AIConst.h.
  std::vector<int32_t> buildingQueue;
  PlayerKey finalBoardKey = 0;
  int32_t FinalHeuristic = 0;
  /// The forum tile that the plan uses, or NoType.
  ForumTileType playedForumTile = ForumTileType::NoType;
};

/// How far a colonist may still move while a plan is made, in steps.
class ColonistRange {
public:
  /// With BestFirst, each colonist may use all steps that are left. With ClosestFirst, a colonist may use one step for
  /// the first house, and one step more for each further house.
  ColonistRange(SearchType type, int32_t maxRange)
      : closestFirst(type == SearchType::ClosestFirst),
        maxStep(maxRange),
        stepLeft(maxRange),
        currentColonistRange(closestFirst ? std::min(1, maxRange) : maxRange) {}

  int32_t MaxRange() const { return maxStep; }
  int32_t RangeLeft() const { return stepLeft; }
  int32_t GetCurrentColonistRange() const { return currentColonistRange; }
  void NextStep(int32_t movedBy) {
    stepLeft -= movedBy;
    currentColonistRange = closestFirst ? std::min(currentColonistRange + 1, stepLeft) : stepLeft;
  }

private:
  bool closestFirst;
  int32_t maxStep, stepLeft, currentColonistRange;
};

/// Plans the action of an Architect. There are too many combinations to try them all, so a few greedy plans are made,
/// each with another first house, and the best one is kept.
class AIArchitectMoveHelper {
public:
  AIArchitectMoveHelper(AISearchPosition& search, AIHeuristicManager& heuristics);

  /// Returns the best plan. `limit` caps both the houses and the steps. The player's colonists are unchanged
  /// afterwards.
  // Misspelt: GetBestPossibleCities.
  AIColonistHelperResult GetBestPosibleCities(AIPlayerState& player, int32_t howDeep, int32_t limit,
                                              int32_t reversedDeepLevel);

private:
  struct Task {
    AIPlayerState& Player;
    int32_t HowDeep;
    int32_t Limit;
    int32_t ReversedDeepLevel;
  };
  using Colonists = boost::container::static_vector<int32_t, AIColonistInfo::ColonistsCount>;
  /// The move of a colonist to a city, and its length in steps.
  struct Way {
    AiColonistHelperMoveInfo Move;
    int32_t Distance;
  };
  using Ways = boost::container::static_vector<Way, AIColonistInfo::ColonistsCount>;
  class Plan;

  // Misspelt: RunDoubleSearchAndAddToResults.
  void RunDoubleSeachAndAddToResults(const Task& task, ForumTileType tile, int32_t rangeMultiplier,
                                     AIColonistHelperResult& best);

  const AISearchPosition& search;
  AIHeuristicManager& heuristics;
  /// Scratch states: a payment is tried on toCheckOn, and toBuildOn keeps the successful payments.
  AIPlayerState toCheckOn, toBuildOn;
};

}  // namespace game::ai
