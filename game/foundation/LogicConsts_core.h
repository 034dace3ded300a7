#pragma once

#include <bit>
#include <cstdint>

namespace game {

struct LogicConsts_core {
  static constexpr int32_t InvalidValue = -1;
  static constexpr int32_t InvalidId = -1;
  /// The player id of actions that the game itself performs.
  static constexpr int32_t ControllerActionPlayerID = 9999;

  /// The index of the highest set bit; 0xFFFFFFFF for 0.
  static constexpr uint32_t FloorLog2(uint32_t x) { return static_cast<uint32_t>(std::bit_width(x)) - 1U; }
  static constexpr uint32_t NumBitsSet(uint32_t x) { return static_cast<uint32_t>(std::popcount(x)); }
};

}  // namespace game
