#pragma once

#include <vector>

#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// What a player still has to pay in goods, one list for each payment, and what he has for it.
struct GoodsPayment {
  std::vector<std::vector<PayGoodsE>> Payments;
  GoodsArray PlayerGoods{};

  int32_t AnyGoods() const;
  /// What he could give for any good: no fish, and nothing that he pays anyway.
  GoodsArray LeftForAnyGoods() const;
  /// Whether he can decide something. Nobody gives salt while he has other goods.
  bool NeedsChoice() const;
};

}  // namespace game
