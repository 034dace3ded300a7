#include "engine/graphics/Letters.h"

#include <algorithm>

namespace engine {

namespace {

constexpr char32_t Unreadable = 0xFFFD;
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

/// Katakana, in which Japanese writes foreign words: no line breaks within them.
bool isKatakana(char32_t code) {
  return (code >= 0x30A1 && code <= 0x30FA) || code == 0x30FC;
}

}  // namespace

std::vector<Letter> ReadLetters(std::string_view text) {
  std::vector<Letter> letters;
  letters.reserve(text.size());
  for (size_t i = 0; i < text.size();) {
    const auto lead = static_cast<unsigned char>(text[i]);
    const size_t length = lead < 0x80                   ? 1
                          : lead >= 0xC2 && lead < 0xE0 ? 2
                          : lead >= 0xE0 && lead < 0xF0 ? 3
                          : lead >= 0xF0 && lead < 0xF5 ? 4
                                                        : 0;
    char32_t code = length == 1 ? lead : lead & (0x7F >> length);
    bool isWhole = length > 0 && i + length <= text.size();
    for (size_t next = i + 1; isWhole && next < i + length; ++next) {
      isWhole = (text[next] & 0xC0) == 0x80;
      code = code << 6 | (text[next] & 0x3F);
    }
    constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    isWhole = isWhole && code >= Smallest[length] && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
    letters.push_back({isWhole ? code : Unreadable, i});
    i += isWhole ? length : 1;
  }
  return letters;
}

void AppendLetter(std::string& text, char32_t code) {
  const auto append = [&](char32_t byte) { text += static_cast<char>(byte); };
  if (code < 0x80) return append(code);
  if (code < 0x800) {
    append(0xC0 | code >> 6);
  } else {
    if (code < 0x10000) {
      append(0xE0 | code >> 12);
    } else {
      append(0xF0 | code >> 18);
      append(0x80 | (code >> 12 & 0x3F));
    }
    append(0x80 | (code >> 6 & 0x3F));
  }
  append(0x80 | (code & 0x3F));
}

bool IsSpace(char32_t code) {
  return code == ' ' || code == '\t' || code == 0x3000 || (code >= 0x2000 && code <= 0x200B && code != 0x2007);
}

bool MayBreakBetween(char32_t before, char32_t after) {
  if (IsSpace(after)) return false;
  if (IsSpace(before)) return true;
  if (Closing.find(after) != Closing.npos || Opening.find(before) != Opening.npos) return false;
  if (before == '-' || before == 0x2013 || before == 0x2014) return true;
  if (isKatakana(before) && isKatakana(after)) return false;
  const bool besideBox = before == Box && after == Box;
  return besideBox || standsWithoutSpaces(before) || standsWithoutSpaces(after);
}

}  // namespace engine
