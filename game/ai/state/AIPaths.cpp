#include "game/ai/state/AIPaths.h"

#include <algorithm>
#include <stdexcept>

#include "game/ai/records/AIConst.h"
#include "game/ai/state/AIBoard.h"

namespace game::ai {
namespace {

/// A breadth-first search over the lines for one kind of colonist. The object is used again for each start.
class BreadthFirstSearch {
public:
  BreadthFirstSearch(const std::vector<AICity>& cities, const std::vector<AILine>& lines, AiColonistType type,
                     const AIPaths::Bridges& bridges)
      : cities(cities), lines(lines), type(type), bridges(bridges), previous(lines.size()), reached(lines.size()) {}

  void From(std::span<const int32_t> firstLines) {
    reached.assign(lines.size(), false);
    queue.clear();
    for (const int32_t line : firstLines) add(line, -1);
    for (size_t next = 0; next < queue.size(); ++next) {
      const int32_t line = queue[next];
      for (const int32_t city : lines[line].connectedCities) {
        for (const int32_t neighbour : cities[city].connectedLines) add(neighbour, line);
      }
    }
  }

  bool CanEndOn(int32_t line) const {
    return reached[line] && lines[line].canStep && lines[line].connectionType == type;
  }

  /// Appends the lines on the way from the start to `line`, which is the last of them.
  void AddChainTo(int32_t line, std::vector<int16_t>& steps) const {
    const auto start = static_cast<ptrdiff_t>(steps.size());
    for (; line != -1; line = previous[line]) steps.push_back(static_cast<int16_t>(line));
    std::reverse(steps.begin() + start, steps.end());
  }

private:
  void add(int32_t line, int32_t from) {
    if (reached[line] || (lines[line].connectionType != type && !bridges[line])) return;
    reached[line] = true;
    previous[line] = from;
    queue.push_back(line);
  }

  const std::vector<AICity>& cities;
  const std::vector<AILine>& lines;
  AiColonistType type;
  const AIPaths::Bridges& bridges;
  std::vector<int32_t> previous;
  std::vector<bool> reached;
  std::vector<int32_t> queue;
};

}  // namespace

AIPaths::AIPaths(const std::vector<AICity>& cities, const std::vector<AILine>& lines, AiColonistType type,
                 const Bridges& bridges)
    : linesCount(static_cast<int32_t>(lines.size())),
      placesCount(lines.size() + cities.size()),
      cells(placesCount * placesCount) {
  BreadthFirstSearch search(cities, lines, type, bridges);
  const auto cellAt = [&](int32_t from, int32_t to) -> Cell& { return cells[row(from) * placesCount + row(to)]; };
  // Stores the paths to all places. Lines are visited by rising index, so of two paths with equal lengths the one over
  // the lower line is kept.
  const auto storeAllFrom = [&](int32_t from) {
    for (int32_t line = 0; line < linesCount; ++line) {
      if (!search.CanEndOn(line)) continue;
      const auto start = static_cast<int32_t>(steps.size());
      if (from >= AIConst::CityIndexShift) steps.push_back(static_cast<int16_t>(from));
      search.AddChainTo(line, steps);
      const Cell reached{start, static_cast<int32_t>(steps.size()) - start};
      cellAt(from, line) = reached;
      for (const int32_t city : lines[line].connectedCities) {
        Cell& best = cellAt(from, cities[city].index);
        if (best.Size == 0 || reached.Size < best.Size) best = reached;
      }
    }
  };

  for (const AICity& city : cities) {
    search.From(city.connectedLines);
    storeAllFrom(city.index);
  }
  for (const AILine& line : lines) {
    if (!line.canStep) continue;
    for (const int32_t city : line.connectedCities) {
      cellAt(line.index, cities[city].index) = {static_cast<int32_t>(steps.size()), 1};
    }
    steps.push_back(static_cast<int16_t>(line.index));
    search.From(std::span(&line.index, 1));
    storeAllFrom(line.index);
  }
}

size_t AIPaths::row(int32_t place) const {
  const int32_t row = place < AIConst::CityIndexShift ? place : place - AIConst::CityIndexShift + linesCount;
  if (row < 0 || static_cast<size_t>(row) >= placesCount) throw std::out_of_range("AI: no place of the board");
  return static_cast<size_t>(row);
}

AIPaths::Path AIPaths::Get(int32_t from, int32_t to) const {
  const Cell& found = cell(from, to);
  return {steps.data() + found.Start, static_cast<size_t>(found.Size)};
}

}  // namespace game::ai
