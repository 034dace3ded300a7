#pragma once

#include <vector>

#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The payments in goods that a player still has to make, one list for each, and the goods that he has.
struct GoodsPayment {
  std::vector<std::vector<PayGoodsE>> Payments;
  GoodsArray PlayerGoods{};

  int32_t AnyGoods() const;
  /// The goods that the player can give where the price is "any good": all except fish and those that he pays anyway.
  GoodsArray LeftForAnyGoods() const;
  /// Whether the player can choose which goods he gives for "any good". Salt doesn't count, because players give other
  /// goods first.
  bool NeedsChoice() const;
};

}  // namespace game
