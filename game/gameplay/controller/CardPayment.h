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
  /// Reserves one good of the storehouse for a price. Returns whether the good itself is reserved, or salt in its
  /// place. Returns Missing and reserves nothing if the storehouse has neither. For GoodType::ANY, the player chooses
  /// the good later, when he pays.
  Means Pay(GoodType good);

  /// The slots of the storehouse, with the reserved goods marked as leaving. Goods for GoodType::ANY are only marked if
  /// the player has no choice which ones he gives.
  std::vector<StorehouseGoodStatus> Preview() const;

private:
  /// The number of goods that can still be reserved.
  int32_t countFree() const;

  std::vector<StorehouseGoodStatus> goods;
  int32_t anyGoods = 0;
};

/// Returns a payment in which the goods that these cards cost are reserved in the player's storehouse.
CardPayment PaymentFor(const ReadableGame& model, int32_t playerId, const std::vector<Entity>& cards);

/// Whether the player can pay for at least one card of the bank. With `isPlaceFree`, the surcharges of the cards' slots
/// aren't counted.
bool CanPayForAnyCard(const ReadableGame& model, int32_t playerId, bool isPlaceFree);

/// Splits a price into single goods: three bricks become three elements.
std::vector<GoodType> UnitsOf(const std::vector<GoodTypeWithQuantity>& price);

}  // namespace game
