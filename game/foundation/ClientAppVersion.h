#pragma once

#include <compare>
#include <optional>
#include <string_view>

namespace game {

/// The version of this program. Always numbers with dots: saved games of any other version are deleted by an update.
std::string_view ClientAppVersion();

/// Compares numbers with dots from the left; 1.4 comes before 1.4.0. Nothing where a part that decides is no number.
std::optional<std::strong_ordering> CompareVersions(std::string_view v1, std::string_view v2);

}  // namespace game
