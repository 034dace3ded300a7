#pragma once

#include <cstdint>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

namespace game {

/// Collects players' scores for each of several values of an AI weight. Any thread may add to it.
class ScoreTable {
public:
  /// Makes a row for each value of the weight. Repeated values get one row.
  explicit ScoreTable(const std::vector<int32_t>& values);

  void Add(int32_t value, const std::vector<int32_t>& scores);
  /// A CSV line for each value: the value, the average, and all scores.
  std::string ToCsv() const;

private:
  mutable std::mutex mutex;
  std::vector<std::pair<int32_t, std::vector<int32_t>>> rows;
};

}  // namespace game
