#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "game/ai/records/AIEnums.h"

namespace game::ai {

struct AICity;
struct AILine;

/// All shortest paths of one kind of colonist, from every city and line to every other. A colonist enters lines; a city
/// is reached on the line beside it.
class AIPaths {
public:
  /// The lines that count though they are of the other kind: passed, but never an end.
  using Bridges = std::vector<bool>;
  AIPaths(const std::vector<AICity>& cities, const std::vector<AILine>& lines, AiColonistType type,
          const Bridges& bridges);

  /// Where the colonist stands, then the lines that it enters; empty where there is no way.
  using Path = std::span<const int16_t>;
  Path Get(int32_t from, int32_t to) const;
  /// Steps of the path, or -1.
  int32_t Length(int32_t from, int32_t to) const { return cell(from, to).Size - 1; }

private:
  struct Cell {
    int32_t Start = 0;
    int32_t Size = 0;
  };
  size_t row(int32_t place) const;
  const Cell& cell(int32_t from, int32_t to) const { return cells[row(from) * placesCount + row(to)]; }

  int32_t linesCount;
  size_t placesCount;
  std::vector<Cell> cells;
  std::vector<int16_t> steps;
};

}  // namespace game::ai
