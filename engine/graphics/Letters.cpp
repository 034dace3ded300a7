#include "engine/graphics/Letters.h"

#include <algorithm>
#include <string_view>

namespace engine {

namespace {

constexpr char32_t Box = 0xFFFC;

struct Range {
  char32_t First;
  char32_t Last;
};

/// The letters of Chinese and Japanese, which are written without spaces.
constexpr Range WithoutSpaces[] = {{0x2E80, 0x2FFF}, {0x3000, 0x30FF},  {0x3100, 0x312F}, {0x31A0, 0x31FF},
                                   {0x3200, 0x4DBF}, {0x4E00, 0x9FFF},  {0xF900, 0xFAFF}, {0xFE30, 0xFE4F},
                                   {0xFF00, 0xFFEF}, {0x20000, 0x3FFFF}};

/// Signs that never begin a line.
constexpr std::u32string_view Closing =
    U"!%),.:;?]}"
    U"¢°’”†‡…‰′″℃、。〃々〉》」』】〕〗〙〛〜〟ぁぃぅぇぉっゃゅょゎゕゖ゛゜ゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），"
    U"．：；？］｝～｡｣､･";
/// Signs that never end a line.
constexpr std::u32string_view Opening = U"$([{£¥‘“〈《「『【〔〖〘〚〝＄（［｛｢￡￥";

bool standsWithoutSpaces(char32_t code) {
  return std::ranges::any_of(WithoutSpaces,
                             [&](const Range& range) { return code >= range.First && code <= range.Last; });
}

bool isDash(char32_t code) {
  return code == 0x2013 || code == 0x2014;
}

/// Katakana, in which Japanese writes foreign words: no line breaks within them.
bool isKatakana(char32_t code) {
  return (code >= 0x30A1 && code <= 0x30FA) || code == 0x30FC;
}

}  // namespace

bool IsSpace(char32_t code) {
  return code == ' ' || code == '\t' || code == 0x3000 || (code >= 0x2000 && code <= 0x200B && code != 0x2007);
}

bool MayBreakBetween(char32_t before, char32_t after) {
  if (IsSpace(after)) return false;
  // A dash ends a line and never begins one.
  if (IsSpace(before)) return !isDash(after);
  if (Closing.find(after) != Closing.npos || Opening.find(before) != Opening.npos) return false;
  if (before == '-' || isDash(before)) return true;
  if (isKatakana(before) && isKatakana(after)) return false;
  // A number stays with what it counts.
  if (before >= '0' && before <= '9') return false;
  const bool besideBox = before == Box && after == Box;
  return besideBox || standsWithoutSpaces(before) || standsWithoutSpaces(after);
}

}  // namespace engine
