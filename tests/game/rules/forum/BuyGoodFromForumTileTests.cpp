#include <gtest/gtest.h>

#include "game/rules/forum/BuyGoodFromForumTileSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum ActionStatus;
using enum GoodType;

TEST(GoodsOfForumTiles, AreSoldAsOffered) {
  constexpr struct {
    BuyGoodFromForumTileE Offer;
    BuyGoodFromForumTileA Answer;
    ActionStatus Status;
  } Cases[] = {
      {{FOOD, 5, 2}, {FOOD, 3}, OK},
      {{FOOD, 5, 2}, {FOOD, 0}, OK},
      {{FOOD, 5, 2}, {FOOD, -1000}, CannotGetThisMuchGood},
      {{FOOD, 5, 2}, {FOOD, 6}, CannotGetThisMuchGood},
      {{FOOD, 5, 2}, {CLOTH, 1}, GoodTypeDoesNotMatch},
      {{FOOD, 5, 2}, {FOOD, 4}, PlayerHasNotEnoughCoins},
      {{FOOD, 5, 0}, {FOOD, 4}, NoSpaceLeftInStorehouse},
      {{ANY, 1, -1}, {WINE, 1}, OK},
      {{ANY, 1, -1}, {CLOTH, 1}, PlayerHasNotEnoughCoins},
      {{ANY, 1, -1}, {ANY, 1}, GoodTypeDoesNotMatch},
      {{ANY, 1, -1}, {SALT, 1}, PlayerHasNotEnoughCoins},
      {{ANY, 1, -1}, {FISH, 1}, GoodTypeDoesNotMatch},
  };
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  for (const auto& [offer, answer, status] : Cases) {
    GameModel model(NewGame(2, MapName::Italy, rules), 7);
    const int32_t player = model.GetCurrentPlayerId();
    Stock(model, player, {}, 3);
    CoinsOf(model, player) = 6;
    Ask(model, model.GetSystem<BuyGoodFromForumTileSystem>().CreateBuyGoodFromForumTileSystemExpected(
                   player, offer.GoodType, offer.MaxQuantity, offer.CustomCostPerGood));
    EXPECT_EQ(model.MakeMove(answer, player), status)
        << answer.SelectedQuantity << " of " << static_cast<int32_t>(answer.SelectedGoodType);
  }
}

}  // namespace
