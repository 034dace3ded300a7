#pragma once

#include <boost/container/static_vector.hpp>
#include <vector>

#include "game/ai/search/AIVertex.h"
#include "game/ai/valuation/AIHeuristicManager.h"

namespace game::ai {

/// What an Architect does: whose colonists go where, and which houses are built, in their order.
struct AIColonistHelperResult {
  std::vector<AiColonistHelperMoveInfo> moveInfos;
  /// Places.
  std::vector<int32_t> buildingQueue;
  PlayerKey finalBoardKey = 0;
  int32_t FinalHeuristic = 0;
  /// The forum tile that is played with it, or none.
  ForumTileType playedForumTile = ForumTileType::NoType;
};

/// How far colonists may go while a plan is made.
class ColonistRange {
public:
  /// The best city first: every colonist may use all steps left. The closest first: the first one may go one step, each
  /// further one a step more.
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

/// Plans an Architect. All ways to move and build are far too many, so it makes a few greedy plans, each without the
/// first house of the one before, and keeps the best board.
class AIArchitectMoveHelper {
public:
  AIArchitectMoveHelper(AISearchPosition& search, AIHeuristicManager& heuristics);

  /// The limit holds for houses and for steps. The player's colonists stand where they stood when it returns.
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
  /// A way to a city, with its steps.
  struct Way {
    AiColonistHelperMoveInfo Move;
    int32_t Distance;
  };
  using Ways = boost::container::static_vector<Way, AIColonistInfo::ColonistsCount>;
  class Plan;

  void RunDoubleSeachAndAddToResults(const Task& task, ForumTileType tile, int32_t rangeMultiplier,
                                     AIColonistHelperResult& best);

  const AISearchPosition& search;
  AIHeuristicManager& heuristics;
  /// Payments are tried on one and stand on the other.
  AIPlayerState toCheckOn, toBuildOn;
};

}  // namespace game::ai
