#pragma once

#include <vector>

#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The goods that a player still has to pay, one list for each payment, and the goods that he has.
struct GoodsPayment {
  std::vector<std::vector<PayGoodsE>> Payments;
  GoodsArray PlayerGoods{};

  int32_t AnyGoods() const;
  /// The goods with which the player can pay the part of a price for which any good is allowed. These are all his goods
  /// except fish, and except those that he has to pay anyway.
  GoodsArray LeftForAnyGoods() const;
  /// Whether the player has a choice, because a part of the price allows any good. Salt isn't counted, because players
  /// pay with other goods first.
  bool NeedsChoice() const;
};

}  // namespace game
