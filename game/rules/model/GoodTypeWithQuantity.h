#pragma once

#include <array>

#include "game/rules/model/Enumerations.h"

namespace game {

struct GoodTypeWithQuantity {
  game::GoodType GoodType;
  int32_t Quantity;

  friend bool operator==(const GoodTypeWithQuantity&, const GoodTypeWithQuantity&) = default;
};

/// One amount for each index of a good, from NONE to ANY.
using GoodsArray = std::array<int32_t, 9>;

}  // namespace game
