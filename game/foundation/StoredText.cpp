/*
 * Wraps a text between a fixed opening and a closing byte, with its length in front, and unwraps
 * it again. ReadStoredText returns a view into the bytes it was given, so these must outlive the
 * result.
 */
#include "game/foundation/StoredText.h"

#include <cstdint>
#include <stdexcept>

namespace game {

namespace {

using namespace std::string_view_literals;

/// The stream's header (root object 1, no header object, version 1.0), then the record of a string with the id 1.
constexpr auto Opening = "\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0\6\1\0\0\0"sv;
constexpr auto End = "\x0b"sv;

}  // namespace

std::string WriteStoredText(std::string_view text) {
  std::string bytes;
  bytes.reserve(Opening.size() + 5 + text.size() + End.size());
  bytes += Opening;
  auto length = text.size();
  // Writes 7 bits at a time, lowest first; a set high bit says that more follow. 300 becomes 0xac
  // 0x02.
  for (; length > 0x7f; length >>= 7) bytes += static_cast<char>(length | 0x80);
  bytes += static_cast<char>(length);
  return bytes.append(text).append(End);
}

std::string_view ReadStoredText(std::string_view bytes) {
  if (!bytes.starts_with(Opening)) throw std::runtime_error("this is no stored text");
  bytes.remove_prefix(Opening.size());
  uint64_t length = 0;
  for (int shift = 0; shift < 35 && !bytes.empty(); shift += 7) {
    const auto byte = static_cast<uint8_t>(bytes.front());
    bytes.remove_prefix(1);
    length |= uint64_t{byte & 0x7fU} << shift;
    if (byte > 0x7f) continue;
    // The length must account for exactly the remaining bytes, so cut texts and trailing bytes are
    // both refused.
    if (bytes.size() != length + End.size() || !bytes.ends_with(End)) break;
    return bytes.substr(0, length);
  }
  throw std::runtime_error("the stored text is cut short or damaged");
}

bool IsStoredText(std::string_view bytes) {
  return bytes.starts_with(Opening.front());
}

}  // namespace game
