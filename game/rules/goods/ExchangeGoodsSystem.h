#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of exchanging goods one for one.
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
  /// Adds the goods whose destiny is `incoming` to the storehouse, and removes the others. Undo passes the opposite
  /// destiny.
  void exchange(Entity action, ExchangedGoodDestiny incoming);
};

}  // namespace game
