#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The market: a player says which good he buys or sells. How many is a purchase or a sale of its own.
class TradeSystem : public ActionSystem<TradeE, TradeA> {
public:
  /// Without a limit for -1.
  Entity CreateTradeExpected(int32_t playerId, int32_t maxGoodsCount, PersonalityType sourcePersonalityType,
                             TradeActionType tradeActionType, bool skippable);
  /// What that many cost or bring in a trade, a purchase or a sale that is expected. The player pays or gets just that.
  int32_t GetPrice(Entity expected, TradeActionType direction, const GoodTypeWithQuantity& good) const;
  /// One entry for each trade since the player's turn began.
  std::vector<GoodType> GetGoodsForWhichTradeActionWasAlreadyMade(int32_t playerId) const;
  /// How many of the trades that belong together with an expected one have been made: those of a Mercator, of the fish
  /// market or of a tile.
  int32_t CountTradesDone(Entity expected) const;
  bool WasTradeActionForGivenGoodAlreadyMade(GoodType goodType, int32_t playerId) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  bool isLimitedToOneTradePerGood(Entity action) const;
  ActionStatus canSell(int32_t playerId, GoodType good) const;
  ActionStatus canBuy(int32_t playerId, GoodType good) const;
};

}  // namespace game
