#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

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
