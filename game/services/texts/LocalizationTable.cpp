#include "game/services/texts/LocalizationTable.h"

#include <algorithm>
#include <charconv>

#include "engine/storage/Utf8.h"

namespace game {

namespace {

/// The row with the version only counts if it is among this many first rows.
constexpr int VersionRows = 50;

/// Removes the first row from the text and returns its cells. Cells with commas, quotes or ends of line stand in
/// quotes, and quotes there are doubled.
std::vector<std::string> takeRow(std::string_view& text) {
  std::vector<std::string> cells(1);
  bool isQuoted = false;
  size_t i = 0;
  for (; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter == '"') {
      if (isQuoted && text.substr(i + 1).starts_with('"')) {
        cells.back() += letter;
        ++i;
      } else {
        isQuoted = !isQuoted;
      }
    } else if (isQuoted) {
      cells.back() += letter;
    } else if (letter == ',') {
      cells.emplace_back();
    } else if (letter == '\n') {
      break;
    } else if (letter != '\r') {
      cells.back() += letter;
    }
  }
  text.remove_prefix(std::min(i + 1, text.size()));
  return cells;
}

}  // namespace

LocalizationTable::LocalizationTable(std::string_view csv) {
  if (csv.starts_with(engine::ByteOrderMark)) csv.remove_prefix(engine::ByteOrderMark.size());
  for (int row = 0; !csv.empty(); ++row) {
    auto cells = takeRow(csv);
    std::string key = std::move(cells.front());
    cells.erase(cells.begin());
    if (row == 0) {
      languages = std::move(cells);
    } else if (key == VersionKey) {
      if (row < VersionRows && !cells.empty()) {
        std::from_chars(cells[0].data(), cells[0].data() + cells[0].size(), version);
      }
    } else if (!key.empty() && !cells.empty()) {
      texts.try_emplace(std::move(key), std::move(cells));
    }
  }
}

int LocalizationTable::IndexOf(std::string_view language) const {
  const auto found = std::ranges::find(languages, language);
  return found == languages.end() ? 0 : static_cast<int>(found - languages.begin());
}

std::vector<std::string_view> LocalizationTable::Keys() const {
  std::vector<std::string_view> keys;
  for (const auto& [key, cells] : texts) keys.push_back(key);
  return keys;
}

std::string_view LocalizationTable::Find(std::string_view key, int language) const {
  const auto found = texts.find(key);
  if (found == texts.end()) return key;
  const auto& cells = found->second;
  const auto index = static_cast<size_t>(language);
  return index < cells.size() && !cells[index].empty() ? cells[index] : cells[0];
}

}  // namespace game
