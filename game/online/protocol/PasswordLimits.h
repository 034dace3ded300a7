#pragma once

#include <cstddef>

namespace game::online {

/// The limits for the length of passwords, in bytes.
inline constexpr size_t ShortestPassword = 6;
inline constexpr size_t LongestPassword = 100;

}  // namespace game::online
