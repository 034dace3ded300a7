#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Paying goods.
class PayGoodsSystem : public ActionSystem<PayGoodsE, PayGoodsA> {
public:
  Entity CreatePayGoodsExpected(int32_t playerId, const GoodTypeWithQuantity& good);
  Entity CreatePayGoodsExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods);
};

}  // namespace game
