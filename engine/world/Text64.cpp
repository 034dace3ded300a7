/*
 * Cuts a long text at a character boundary: with 60 ASCII letters and a two-byte character, end
 * goes from 61 back to 60.
 */
#include "engine/world/Text64.h"

#include <algorithm>

namespace engine {

Text64::Text64(std::string_view text) {
  size_t end = std::min(text.size(), Capacity);
  const auto isContinuation = [&](size_t at) { return (static_cast<uint8_t>(text[at]) & 0xC0) == 0x80; };
  while (end > 0 && end < text.size() && isContinuation(end)) --end;
  std::copy_n(text.data(), end, bytes.data());
  length = static_cast<uint8_t>(end);
}

}  // namespace engine
