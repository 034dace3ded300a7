#include "game/workbench/ScoreTable.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace game {

ScoreTable::ScoreTable(const std::vector<int32_t>& values) {
  for (const int32_t value : values) {
    if (std::ranges::find(rows, value, &decltype(rows)::value_type::first) == rows.end()) rows.push_back({value, {}});
  }
}

void ScoreTable::Add(int32_t value, const std::vector<int32_t>& scores) {
  const std::lock_guard lock(mutex);
  const auto row = std::ranges::find(rows, value, &decltype(rows)::value_type::first);
  if (row == rows.end()) throw std::invalid_argument("this value is not compared");
  row->second.insert(row->second.end(), scores.begin(), scores.end());
}

std::string ScoreTable::ToCsv() const {
  const std::lock_guard lock(mutex);
  std::string text;
  for (const auto& [value, scores] : rows) {
    const auto sum = static_cast<float>(std::accumulate(scores.begin(), scores.end(), 0));
    text += fmt::format("{};{};", value, scores.empty() ? 0 : sum / static_cast<float>(scores.size()));
    for (const int32_t score : scores) text += fmt::format("{};", score);
    text += "\n";
  }
  return text;
}

}  // namespace game
