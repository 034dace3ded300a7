#include <gtest/gtest.h>

#include "game/rules/goods/BuySystem.h"
#include "game/rules/goods/ExchangeGoodsSystem.h"
#include "game/rules/goods/SellSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/ForumModifiers.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;
using enum ActionStatus;
using enum TradeActionType;

/// A player who trades in a game with salt.
class Trades : public testing::Test {
protected:
  static RulesDataContainer withSalt() {
    auto rules = PlainRules();
    rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
    return rules;
  }
  Entity mercatorTrade(TradeActionType directions = All) {
    return model.GetSystem<TradeSystem>().CreateTradeExpected(player, -1, PersonalityType::Mercator3, directions, true);
  }
  ActionStatus answer(Entity trade, TradeA choice) {
    Ask(model, trade);
    return model.MakeMove(choice, player);
  }

  GameModel model{NewGame(2, MapName::Italy, withSalt()), 7};
  int32_t player = model.GetCurrentPlayerId();
};

TEST_F(Trades, BuyAtTheValueOfTheGood) {
  const struct {
    GoodType Good;
    int32_t Quantity, Most, SpaceLeft, Coins;
    ActionStatus Status;
  } cases[] = {
      {TOOL, 3, -1, 5, 15, OK},
      {TOOL, 3, -1, 5, 14, PlayerHasNotEnoughCoins},
      {TOOL, 3, -1, 2, 15, NoSpaceLeftInStorehouse},
      {TOOL, 2, 1, 5, 15, CannotBuyThisMuchGood},
      {FISH, 2, -1, 1, 15, NoSpaceLeftInStorehouse},
      {TOOL, -1000, -1, 5, 15, CannotBuyThisMuchGood},
      {TOOL, INT32_MAX, -1, 5, 15, NoSpaceLeftInStorehouse},
  };
  for (const auto& c : cases) {
    Stock(model, player, {}, c.SpaceLeft);
    CoinsOf(model, player) = c.Coins;
    Ask(model, model.GetSystem<BuySystem>().CreateBuyExpected(player, c.Good, c.Most, PersonalityType::NoType));
    EXPECT_EQ(model.MakeMove(BuyA{c.Quantity}, player), c.Status) << &c - cases;
    if (c.Status != OK) continue;
    EXPECT_EQ(model.MakeMove(PayCoinsA{}, player), OK);
    EXPECT_EQ(AnswerWithGoods<GainGoodA>(model, player, {{c.Good, c.Quantity}}), OK);
    EXPECT_EQ(CoinsOf(model, player), 0);
    EXPECT_EQ(GoodsOf(model, player), (Goods{{c.Good, c.Quantity}}));
  }
}

TEST_F(Trades, SellWhatThePlayerHoldsInGoodsAndSalt) {
  const struct {
    GoodType Good;
    int32_t Quantity, Most;
    ActionStatus Status;
    int32_t Proceeds;
    Goods Paid;
  } cases[] = {
      {CLOTH, 2, -1, OK, 14, {{CLOTH, 1}, {SALT, 1}}},
      {CLOTH, 3, -1, PlayerDoesNotHaveEnoughSpecifiedGood, 0, {}},
      {SALT, 2, -1, PlayerDoesNotHaveEnoughSpecifiedGood, 0, {}},
      {CLOTH, 2, 1, CannotSellThisMuchGood, 0, {}},
      {CLOTH, -1, -1, CannotSellThisMuchGood, 0, {}},
  };
  for (const auto& c : cases) {
    Stock(model, player, {{CLOTH, 1}, {SALT, 1}});
    CoinsOf(model, player) = 0;
    Ask(model, model.GetSystem<SellSystem>().CreateSellExpected(player, c.Good, c.Most, PersonalityType::NoType));
    EXPECT_EQ(model.MakeMove(SellA{c.Quantity}, player), c.Status) << &c - cases;
    if (c.Status != OK) continue;
    EXPECT_EQ(model.MakeMove(GainCoinsA{}, player), OK);
    EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, player, c.Paid), OK);
    EXPECT_EQ(CoinsOf(model, player), c.Proceeds);
    EXPECT_EQ(GoodsOf(model, player), Goods());
  }
}

TEST_F(Trades, NeverCostCoinsWhenSelling) {
  Stock(model, player, {{SALT, 1}});
  CoinsOf(model, player) = 0;
  const Entity sale = model.GetSystem<SellSystem>().CreateSellExpected(player, ANY, -1, PersonalityType::NoType);
  model.World().Put(sale, SellForLessCoins{1});
  Ask(model, sale);
  EXPECT_EQ(model.MakeMove(SellA{1}, player), OK);
  EXPECT_EQ(model.MakeMove(GainCoinsA{}, player), OK);
  EXPECT_EQ(CoinsOf(model, player), 0);
}

TEST_F(Trades, OfAMercatorMoveEachGoodOnceATurn) {
  Stock(model, player, {{WINE, 2}}, 2);
  EXPECT_EQ(answer(mercatorTrade(Buy), {Sell, WINE}), TradeActionsDoesNotMatch);
  EXPECT_EQ(answer(mercatorTrade(), {Sell, BRICK}), PlayerDoesNotHaveEnoughSpecifiedGood);
  EXPECT_EQ(answer(mercatorTrade(), {Buy, FISH}), GoodTypeDoesNotMatch);
  EXPECT_EQ(answer(mercatorTrade(), {Sell, SALT}), PlayerDoesNotHaveEnoughSpecifiedGood);
  EXPECT_EQ(answer(mercatorTrade(), {Sell, WINE}), OK);
  EXPECT_EQ(answer(mercatorTrade(), {Sell, WINE}), TradeActionForThisTypeOfGoodAlreadyMade);

  const Entity atFishMarket = mercatorTrade();
  model.World().Remove<PersonalitySource>(atFishMarket);
  model.World().Add<FishMarketSourceTag>(atFishMarket);
  EXPECT_EQ(answer(atFishMarket, {Sell, WINE}), OK);
  EXPECT_TRUE(model.HasComponent<FishMarketSourceTag>(model.GetExpected(player)));
  EXPECT_TRUE(model.HasComponent<SellE>(model.GetExpected(player)));
}

TEST_F(Trades, InKindAreOneForOne) {
  const auto in = ExchangedGoodDestiny::ReceiveFromExchange, out = ExchangedGoodDestiny::HandedOverInExchange;
  const Goods stock = {{CLOTH, 1}, {BRICK, 2}, {FISH, 2}};
  const struct {
    std::vector<ExchangeGoodsA> Answer;
    ActionStatus Status;
  } cases[] = {
      {{{{BRICK, 1}, out}, {{CLOTH, 1}, out}, {{SALT, 2}, in}}, OK},
      {{{{BRICK, 2}, out}, {{CLOTH, 1}, out}, {{SALT, 3}, in}}, CannotExchangeThisMuchGood},
      {{{{BRICK, 2}, out}, {{SALT, 1}, in}}, GoodQuantityToReceiveAndHandOverAreNotEqual},
      {{{{TOOL, 1}, out}, {{SALT, 1}, in}}, NotEnoughGoods},
      {{{{BRICK, 1}, out}, {{WINE, 1}, in}}, IllegalGoodTypeToExchange},
      {{{{FISH, 2}, out}, {{SALT, 2}, in}}, IllegalGoodTypeToExchange},
      {{{{BRICK, -2}, out}, {{SALT, -2}, in}}, CannotExchangeThisMuchGood},
  };
  for (const auto& c : cases) {
    Stock(model, player, stock);
    Ask(model, model.GetSystem<ExchangeGoodsSystem>().CreateExchangeGoodsExpected(player, SALT, ANY, 2));
    EXPECT_EQ(model.MakeMove(c.Answer, player), c.Status) << &c - cases;
    if (c.Status != OK) continue;
    EXPECT_EQ(GoodsOf(model, player), (Goods{{BRICK, 1}, {SALT, 2}, {FISH, 2}}));
    EXPECT_TRUE(model.Undo(player));
    EXPECT_EQ(GoodsOf(model, player), stock);
  }
}

}  // namespace
