#pragma once

#include <array>

#include "game/rules/model/GoodType.h"

namespace game {

struct GoodTypeWithQuantity {
  game::GoodType GoodType;
  int32_t Quantity;

  friend bool operator==(const GoodTypeWithQuantity&, const GoodTypeWithQuantity&) = default;
};

/// One amount for each index of a good, from NONE to ANY. Wide enough to add up whatever a player sends.
using GoodsArray = std::array<int64_t, 9>;

}  // namespace game
