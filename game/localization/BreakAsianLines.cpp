#include "game/localization/BreakAsianLines.h"

#include <optional>
#include <vector>

#include "engine/graphics/Letters.h"

namespace game {

namespace {

constexpr size_t LongestRun = 14;
constexpr std::u32string_view BreaksAfter = U"、。々」』を・：）";
constexpr std::u32string_view BreaksBefore = U"（0123456789+「『";

bool isIn(std::u32string_view letters, char32_t letter) {
  return letters.find(letter) != letters.npos;
}

bool isKatakana(char32_t letter) {
  return letter >= 0x30A0 && letter <= 0x30FE;
}

/// Where to part the run that begins at `first` and has just reached `current`: before the letter of that index.
size_t chooseBreak(const std::vector<engine::Letter>& letters, size_t first, size_t current) {
  for (size_t i = current; i-- > first;) {
    if (isIn(BreaksAfter, letters[i].Code)) return i + 1;
    if (isIn(BreaksBefore, letters[i].Code) && i > first) return i;
  }
  const size_t middle = current + 1 - LongestRun / 2;
  // Foreign words are written in katakana and stay whole.
  const auto isInWord = [&](size_t i) { return isKatakana(letters[i - 1].Code) && isKatakana(letters[i].Code); };
  size_t start = middle;
  while (start > first && isInWord(start)) --start;
  return start > first ? start : middle;
}

}  // namespace

std::string BreakAsianLines(std::string_view text) {
  const auto letters = engine::ReadLetters(text);
  std::vector<size_t> breaks;
  std::optional<size_t> first;
  bool isTag = false;
  for (size_t i = 0; i < letters.size(); ++i) {
    const char32_t code = letters[i].Code;
    if (code == '<') isTag = text.find('>', letters[i].Byte) != text.npos;
    if (isTag || code == '\n' || code == ' ') {
      first.reset();
      isTag = isTag && code != '>';
      continue;
    }
    if (!first) first = i;
    if (i + 1 - *first < LongestRun) continue;
    breaks.push_back(letters[chooseBreak(letters, *first, i)].Byte);
    first.reset();
  }

  std::string broken(text);
  for (auto place = breaks.rbegin(); place != breaks.rend(); ++place) broken.insert(*place, "\n");
  return broken;
}

}  // namespace game
