#include <cmath>
#include <unordered_map>

#include "game/ai/search/AIAlgorithmerTolvarine.h"

namespace game::ai {

/// A Monte Carlo tree search with a thousand iterations. Each iteration follows the moves that promise most or were
/// tried least, and adds one more move.
class AIAlgorithmerTolvarine::MonteCarlo {
public:
  explicit MonteCarlo(AIAlgorithmerTolvarine& search) : search(search) {}

  /// Runs the search, marks the best line in the tree and returns its value.
  int32_t Run() {
    constexpr int32_t Iterations = 1000;
    usualValue = search.CalculateLeafValue(false) + 10 * PointsOfMove;
    for (int32_t i = 0; i < Iterations; ++i) {
      if (visit(search.tree, search.position.howDeepSearchGlobal) == NoValue) break;
    }
    const Line& line = best.Value == NoValue ? bestShort : best;
    AIVertex* vertex = &search.tree;
    for (const int32_t child : line.Way) {
      vertex->bestNextVertexInd = child;
      vertex = vertex->childrens[child].get();
    }
    return line.Value;
  }

private:
  /// The value that is added for each level below the leaf, in place of the moves that weren't searched.
  static constexpr int32_t PointsOfMove = 100;

  struct Statistics {
    int32_t Visits = 0;
    int32_t Best = 0;
    /// Whether the move, or every move after it, is impossible.
    bool IsClosed = false;
  };
  /// A line of moves, as the index of each node among its siblings.
  struct Line {
    std::vector<int32_t> Way;
    int32_t Value = NoValue;
  };

  int32_t visit(AIVertex& vertex, int32_t deepLevel) {
    Statistics& own = statistics[&vertex];
    int32_t value = NoValue;
    if (deepLevel == 0 || (own.Visits == 0 && &vertex != &search.tree)) {
      value = valueHere(deepLevel);
    } else {
      if (vertex.childrens.empty()) search.expand(vertex, deepLevel);
      for (int32_t child; value == NoValue && (child = mostPromising(vertex)) != -1;) {
        AIVertex& next = *vertex.childrens[child];
        way.push_back(child);
        if (search.enter(next, deepLevel - 1)) value = visit(next, deepLevel - 1);
        search.leave(next, deepLevel - 1);
        way.pop_back();
        statistics[&next].IsClosed = value == NoValue;
      }
    }
    if (value == NoValue) return value;
    ++own.Visits;
    own.Best = std::max(own.Best, value);
    return value;
  }

  int32_t valueHere(int32_t deepLevel) {
    ++search.howManyVertexesVisited;
    const int32_t value = search.CalculateLeafValue(false) + deepLevel * PointsOfMove;
    constexpr int32_t MostLevelsLeft = 2;
    Line& line = deepLevel <= MostLevelsLeft ? best : bestShort;
    if (value > line.Value) line = {way, value};
    return value;
  }

  /// Index of the child to try next, or -1 if all are closed.
  int32_t mostPromising(const AIVertex& vertex) {
    int32_t found = -1;
    double highest = -1;
    for (size_t child = 0; child < vertex.childrens.size(); ++child) {
      const Statistics& move = statistics[vertex.childrens[child].get()];
      const double promise = move.IsClosed ? -1 : promiseOf(move, statistics[&vertex].Visits);
      if (promise <= highest) continue;
      highest = promise;
      found = static_cast<int32_t>(child);
    }
    return found;
  }
  double promiseOf(const Statistics& move, int32_t visitsBefore) const {
    if (move.Visits == 0) return std::numeric_limits<double>::max();
    return 1.4 * std::sqrt(std::log(visitsBefore) / move.Visits) + (usualValue == 0 ? 0 : move.Best / usualValue);
  }

  AIAlgorithmerTolvarine& search;
  int32_t usualValue = 0;
  std::unordered_map<const AIVertex*, Statistics> statistics;
  std::vector<int32_t> way;
  Line best, bestShort;
};

int32_t AIAlgorithmerTolvarine::searchBySamples() {
  return MonteCarlo(*this).Run();
}

}  // namespace game::ai
