#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Exchanging goods one for one.
class ExchangeGoodsSystem : public ActionSystem<ExchangeGoodsE, ExchangeGoodsA> {
public:
  Entity CreateExchangeGoodsExpected(int32_t playerId, GoodType goodToReceiveFromExchange,
                                     GoodType goodToHandOverInExchange, int32_t maxExchangedGoodsCount);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override { exchange(action, ExchangedGoodDestiny::ReceiveFromExchange); }
  void revert(Entity action) override { exchange(action, ExchangedGoodDestiny::HandedOverInExchange); }

private:
  std::vector<GoodTypeWithQuantity> goodsWith(ExchangedGoodDestiny destiny, Entity action) const;
  /// The goods with the incoming destiny enter the storehouse, the others leave it.
  void exchange(Entity action, ExchangedGoodDestiny incoming);
};

}  // namespace game
