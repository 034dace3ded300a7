#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

enum class FishMarketActionType : int32_t {
  Invalid,
  Senator,
  TakeGood,
  Mercator,
  SelectGood,
  Recruit,
  TakeCoins,
  Architect,
};

enum class PraefectusPiscatusEnabledToPlay : int32_t { Invalid, Enabled, Disabled };

}  // namespace game
