/*
 * Converts between UTF-8 and code points. After an invalid byte, ReadLetters moves on by just that
 * byte, so it gets through any input and finds the next whole letter.
 */
#include "engine/storage/Utf8.h"

namespace engine {

namespace {

constexpr char32_t Unreadable = 0xFFFD;

}  // namespace

std::vector<Letter> ReadLetters(std::string_view text) {
  std::vector<Letter> letters;
  letters.reserve(text.size());
  for (size_t i = 0; i < text.size();) {
    const auto lead = static_cast<unsigned char>(text[i]);
    // C0 and C1 could only begin overlong forms, and F5 and above only codes beyond 10FFFF, so
    // they get 0, as continuation bytes do.
    const size_t length = lead < 0x80                   ? 1
                          : lead >= 0xC2 && lead < 0xE0 ? 2
                          : lead >= 0xE0 && lead < 0xF0 ? 3
                          : lead >= 0xF0 && lead < 0xF5 ? 4
                                                        : 0;
    // The mask keeps the lead byte's share of the code. E2 82 AC has length 3 and gives 2, then
    // 0x82, then 0x20AC.
    char32_t code = length == 1 ? lead : lead & (0x7F >> length);
    bool isWhole = length > 0 && i + length <= text.size();
    for (size_t next = i + 1; isWhole && next < i + length; ++next) {
      isWhole = (text[next] & 0xC0) == 0x80;
      code = code << 6 | (text[next] & 0x3F);
    }
    // The least code for each length: E0 80 80 gives 0, which is below 0x800 and thus overlong.
    constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    isWhole = isWhole && code >= Smallest[length] && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
    letters.push_back({isWhole ? code : Unreadable, i});
    i += isWhole ? length : 1;
  }
  return letters;
}

// The code isn't checked: a surrogate becomes three bytes that ReadLetters refuses.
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

}  // namespace engine
