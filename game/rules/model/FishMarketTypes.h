#pragma once

#include <cstdint>

// Numbers and names of these members must not change, since saved games, online rooms and keys of texts contain them.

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
