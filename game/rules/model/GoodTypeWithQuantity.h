#pragma once

#include <array>

#include "game/rules/model/GoodType.h"

namespace game {

struct GoodTypeWithQuantity {
  game::GoodType GoodType;
  int32_t Quantity;

  friend bool operator==(const GoodTypeWithQuantity&, const GoodTypeWithQuantity&) = default;
};

/// One quantity for each good, by EnumsLogic::ToIndex. Quantities have 64 bits, so that sums of received numbers can't
/// overflow.
using GoodsArray = std::array<int64_t, 9>;

}  // namespace game
