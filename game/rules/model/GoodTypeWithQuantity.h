#pragma once

#include "game/rules/model/Enumerations.h"

namespace game {

struct GoodTypeWithQuantity {
  game::GoodType GoodType;
  int32_t Quantity;

  friend bool operator==(const GoodTypeWithQuantity&, const GoodTypeWithQuantity&) = default;
};

}  // namespace game
