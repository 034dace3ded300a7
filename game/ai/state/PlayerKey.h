#pragma once

#include <bit>
#include <cstdint>

namespace game::ai {

/// A set of cities in one number: bit i stands for the city at position i of the board.
using PlayerKey = uint64_t;
inline constexpr int32_t MaxCities = 64;

namespace BitOperationHelper {

constexpr bool IsBitSetTo1(PlayerKey key, int32_t position) {
  return key >> position & 1;
}
constexpr PlayerKey SetBitTo1(PlayerKey key, int32_t position) {
  return key | PlayerKey{1} << position;
}
constexpr PlayerKey SetBitTo0(PlayerKey key, int32_t position) {
  return key & ~(PlayerKey{1} << position);
}
constexpr int32_t CountOnesInKey(PlayerKey key) {
  return std::popcount(key);
}

}  // namespace BitOperationHelper
}  // namespace game::ai
