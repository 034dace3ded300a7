#pragma once

#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// Calculates how a storehouse changes when its owner buys cards. Salt replaces any missing good; fish can't pay for
/// cards.
class CardPayment {
public:
  explicit CardPayment(const GoodsArray& storehouse);

  enum class Means : int32_t { Missing, Good, Salt };
  /// Reserves one good for a price and returns what pays for it. Returns Missing and reserves nothing if there isn't
  /// enough. For GoodType::ANY the player only chooses the good when he pays.
  Means Pay(GoodType good);

  /// The slots of the storehouse as the preview shows them. If the player has no choice, this includes the goods that
  /// he gives for ANY.
  std::vector<StorehouseGoodStatus> Preview() const;
  /// The worth of the reserved goods in coins. ANY counts as the cheapest goods that are left.
  int32_t Worth() const;

private:
  /// The number of goods that can still be reserved.
  int32_t countFree() const;

  std::vector<StorehouseGoodStatus> goods;
  int32_t anyGoods = 0;
};

/// The payment for cards that the player is about to buy.
CardPayment PaymentFor(const ReadableGame& model, int32_t playerId, const std::vector<Entity>& cards);

/// Whether the player can pay for any card of the bank. With `isPlaceFree` the surcharges of the slots don't count.
bool CanPayForAnyCard(const ReadableGame& model, int32_t playerId, bool isPlaceFree);

/// Splits a price into single goods.
std::vector<GoodType> UnitsOf(const std::vector<GoodTypeWithQuantity>& price);

}  // namespace game
