#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The bytes that some editors write at the beginning of a file.
constexpr std::string_view ByteOrderMark = "\xef\xbb\xbf";

/// A letter of a text and the byte at which it begins.
struct Letter {
  char32_t Code;
  size_t Byte;
};

/// Decodes UTF-8. Each invalid byte becomes a U+FFFD.
std::vector<Letter> ReadLetters(std::string_view text);
void AppendLetter(std::string& text, char32_t code);

}  // namespace engine
