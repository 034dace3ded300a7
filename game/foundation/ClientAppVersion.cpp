#include "game/foundation/ClientAppVersion.h"

#include <charconv>

namespace game {

namespace {

/// Removes the first part of a version. Returns its number, or nullopt if the part isn't a number.
std::optional<uint32_t> takePart(std::string_view& version) {
  const auto part = version.substr(0, version.find('.'));
  version.remove_prefix(std::min(version.size(), part.size() + 1));
  uint32_t number = 0;
  const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
  return error == std::errc() && end == part.data() + part.size() ? std::optional(number) : std::nullopt;
}

}  // namespace

std::string_view ClientAppVersion() {
  return CLIENT_APP_VERSION;
}

std::optional<std::strong_ordering> CompareVersions(std::string_view v1, std::string_view v2) {
  do {
    const auto part1 = takePart(v1);
    const auto part2 = takePart(v2);
    if (!part1 || !part2) return std::nullopt;
    if (*part1 != *part2) return *part1 <=> *part2;
  } while (!v1.empty() && !v2.empty());
  return !v1.empty() <=> !v2.empty();
}

}  // namespace game
