#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The action of choosing a good to buy or sell. The quantity is chosen in the following BuySystem or SellSystem
/// action.
class TradeSystem : public ActionSystem<TradeE, TradeA> {
public:
  /// Creates a trade that the player is expected to make. -1 for `maxGoodsCount` means no limit.
  Entity CreateTradeExpected(int32_t playerId, int32_t maxGoodsCount, PersonalityType sourcePersonalityType,
                             TradeActionType tradeActionType, bool skippable);
  /// The exact number of coins that the player pays or gets for the goods. `expected` is an expected trade, purchase or
  /// sale.
  int32_t GetPrice(Entity expected, TradeActionType direction, const GoodTypeWithQuantity& good) const;
  /// The player's trades with his present card, newest first. Until he has chosen a card, or has begun to carry out
  /// that of his partner, these are his trades at the fish market.
  std::vector<Entity> GetTradesDone(int32_t playerId) const;
  /// The goods that the player has traded with his present card, one entry per trade.
  std::vector<GoodType> GetGoodsForWhichTradeActionWasAlreadyMade(int32_t playerId) const;
  /// The number of trades that the player has already made from the same source as the expected trade: a Mercator, the
  /// fish market or a forum tile.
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
