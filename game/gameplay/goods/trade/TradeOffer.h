#pragma once

#include "game/rules/model/Bits.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// What a player can trade in the decision that he has to make now, and for which prices. All results come from the
/// rules of the game, so a trade really has these results.
class TradeOffer {
public:
  /// The offer for the current player. If he has no trade to decide, nothing can be bought or sold.
  explicit TradeOffer(const ReadableGame& game);

  int32_t Player() const { return player; }
  /// Whether the player can buy, sell, or both.
  TradeActionType Directions() const;
  bool IsPossible(TradeActionType direction, GoodType good) const { return Most(direction, good) > 0; }

  /// The coins that these goods cost or bring.
  int32_t Price(TradeActionType direction, const GoodTypeWithQuantity& good) const;
  /// The largest number that the player can trade. When he sells, salt can replace goods that he lacks.
  int32_t Most(TradeActionType direction, GoodType good) const;

  GoodsArray Goods() const;
  int32_t Held(GoodType good) const;
  int32_t FreePlaces() const;
  /// The coins that the player can spend. They include his partner's, except for the offer of a forum tile.
  int32_t Coins() const;

  // The numbers of trades that are left and done in the current series. A Mercator, the fish market or a forum tile
  // allows such a series.
  int32_t TradesLeft() const;
  int32_t TradesDone() const;

private:
  bool isOpen(TradeActionType direction) const {
    return direction != TradeActionType::NoType && Includes(Directions(), direction);
  }
  bool isOffered(GoodType good) const;
  bool isSextus() const;
  int32_t limit() const;

  const ReadableGame& model;
  int32_t player;
  Entity expected;
};

}  // namespace game
