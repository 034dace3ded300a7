#pragma once

#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// What becomes of a storehouse when its owner buys cards. Salt stands in for any good that is missing; fish pays for
/// no card.
class CardPayment {
public:
  explicit CardPayment(const GoodsArray& storehouse);

  enum class Means : int32_t { Missing, Good, Salt };
  /// Sets one good of a price aside, if there is enough for it and for all before it. For a good that may be any the
  /// player chooses only when he pays.
  Means Pay(GoodType good);

  /// How the storehouse shows it in advance. Where the player has no choice, this tells also what he gives for any
  /// good.
  std::vector<StorehouseGoodStatus> Preview() const;
  /// In coins. For any good he gives the cheapest.
  int32_t Worth() const;

private:
  /// Neither set aside nor fish.
  int32_t countFree() const;

  std::vector<StorehouseGoodStatus> goods;
  int32_t anyGoods = 0;
};

/// For these cards, which the player is about to buy.
CardPayment PaymentFor(const ReadableGame& model, int32_t playerId, const std::vector<Entity>& cards);

/// Whether the player could pay for one of the cards in the bank, with its place or without.
bool CanPayForAnyCard(const ReadableGame& model, int32_t playerId, bool isPlaceFree);

/// The goods of a price one by one.
std::vector<GoodType> UnitsOf(const std::vector<GoodTypeWithQuantity>& price);

}  // namespace game
