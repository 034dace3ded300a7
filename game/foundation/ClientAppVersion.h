#pragma once

#include <compare>
#include <optional>
#include <string_view>

namespace game {

/// The version of this program. It must consist of numbers and dots: otherwise the next update would delete all saved
/// games.
std::string_view ClientAppVersion();

/// Compares two versions, number by number; 1.4 comes before 1.4.0. Nullopt if the result depends on a part that isn't
/// a number.
std::optional<std::strong_ordering> CompareVersions(std::string_view v1, std::string_view v2);

}  // namespace game
