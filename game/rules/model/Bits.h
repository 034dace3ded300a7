#pragma once

#include <cstdint>

namespace game {

/// Whether a set of bits holds all bits of another one.
template <typename Bits>
constexpr bool Includes(Bits set, Bits part) {
  return (static_cast<int32_t>(set) & static_cast<int32_t>(part)) == static_cast<int32_t>(part);
}

}  // namespace game
