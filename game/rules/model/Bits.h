#pragma once

#include <cstdint>

namespace game {

/// Whether `set` contains all bits of `part`.
template <typename Bits>
constexpr bool Includes(Bits set, Bits part) {
  return (static_cast<int32_t>(set) & static_cast<int32_t>(part)) == static_cast<int32_t>(part);
}

}  // namespace game
