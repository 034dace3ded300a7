#pragma once

#include "game/rules/model/Bits.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// What the player can trade in the decision that he has to make now, and for how much. It says just what the rules
/// will do, and changes with them.
class TradeOffer {
public:
  /// Of the current player. Without a trade there is nothing to buy or to sell.
  explicit TradeOffer(const ReadableGame& game);

  int32_t Player() const { return player; }
  /// The ways that are open.
  TradeActionType Directions() const;
  bool IsPossible(TradeActionType direction, GoodType good) const { return Most(direction, good) > 0; }

  /// What so many cost or bring.
  int32_t Price(TradeActionType direction, const GoodTypeWithQuantity& good) const;
  /// How many the player could trade. Sold salt stands in for what he lacks.
  int32_t Most(TradeActionType direction, GoodType good) const;

  GoodsArray Goods() const;
  int32_t Held(GoodType good) const;
  int32_t FreePlaces() const;
  /// Those of a partner help, where he may.
  int32_t Coins() const;

  // The trades that belong together: those of a Mercator, of the fish market or of a tile.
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
