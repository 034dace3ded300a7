#include <gtest/gtest.h>

#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;
using enum ActionStatus;

/// A game in which players buy their starting goods. All of them are AI players.
class StartingGoods : public testing::Test {
protected:
  static NewGameData data() {
    auto rules = PlainRules();
    rules.ruleVariantAlternativeStart = RuleVariantAlternativeStart::Enabled;
    rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
    auto game = NewGame(2, MapName::Italy, rules);
    game.PlayersData[0].PlayerType = PlayerType::AIEasy;
    return game;
  }
  bool isOffered() const { return model.HasComponent<BuyStartingGoodsE>(model.GetExpected(-1)); }
  bool hadHisChance() const { return model.GetSystem<GameDataSystem>().PlayerBoughtStartingGoods(player); }

  GameModel model{data(), 7};
  int32_t player = model.GetCurrentPlayerId();
};

TEST_F(StartingGoods, ArePaidAtTheirValue) {
  const struct {
    Goods Bought;
    ActionStatus Status;
  } cases[] = {
      {{{CLOTH, 2}, {BRICK, 5}, {WINE, -3}}, CannotBuyThisMuchGood},
      {{{SALT, 4}}, PlayerHasNotEnoughCoins},
      {{{FISH, 1}}, GoodTypeDoesNotMatch},
      {{{static_cast<GoodType>(2'000'000), 0}}, GoodTypeDoesNotMatch},
      {{{BRICK, 9}}, NoSpaceLeftInStorehouse},
      {{{CLOTH, 4}}, PlayerHasNotEnoughCoins},
      {{{CLOTH, 2}, {FOOD, 1}}, OK},
  };
  ASSERT_TRUE(isOffered());
  for (const auto& c : cases) {
    EXPECT_EQ(AnswerWithGoods<BuyStartingGoodsA>(model, player, c.Bought), c.Status) << &c - cases;
    EXPECT_EQ(hadHisChance(), c.Status == OK) << &c - cases;
  }
  EXPECT_EQ(model.MakeMove(PayCoinsA{}, player), OK);
  EXPECT_EQ(AnswerWithGoods<GainGoodA>(model, player, {{FOOD, 1}, {CLOTH, 2}}), OK);
  EXPECT_EQ(CoinsOf(model, player), 25 - 18);
  EXPECT_EQ(GoodsOf(model, player), (Goods{{FOOD, 1}, {CLOTH, 2}}));
}

TEST_F(StartingGoods, AreOfferedOnce) {
  ActionInfo skip(player);
  skip.Skipped = true;
  EXPECT_EQ(model.MakeMove(skip), OK);
  EXPECT_TRUE(hadHisChance());
  EXPECT_TRUE(model.Undo(player));
  EXPECT_FALSE(hadHisChance());

  EXPECT_EQ(model.MakeMove(skip), OK);
  EXPECT_EQ(EndTurn(model), OK);
  EXPECT_TRUE(isOffered());
  EXPECT_EQ(EndTurn(model), OK);
  EXPECT_FALSE(isOffered());
}

TEST(FinalSale, TurnsAllGoodsIntoCoins) {
  GameModel model(NewGame(2), 7);
  const Goods stock = {{WINE, 2}, {SALT, 1}, {FISH, 3}};
  Stock(model, 1, stock);
  CoinsOf(model, 1) = 1;
  auto& sales = model.GetSystem<ConvertAllGoodsToCoinsSystem>();
  Ask(model, sales.CreateNewConvertAllGoodsToCoinsEntity(1));
  EXPECT_EQ(model.MakeMove(ConvertAllGoodsToCoinsA{}, LogicConsts::ControllerActionPlayerID), OK);
  EXPECT_EQ(CoinsOf(model, 1), 1 + 12 + 7 + 9);
  EXPECT_EQ(GoodsOf(model, 1), Goods());
  EXPECT_EQ(sales.GetConvertedGoods(1), StorehouseSystem::GetCostArray(stock));
  EXPECT_EQ(sales.GetConvertedGoods(0), GoodsArray());

  EXPECT_FALSE(model.Undo(LogicConsts::ControllerActionPlayerID));
  EXPECT_TRUE(model.Revert(LogicConsts::ControllerActionPlayerID));
  EXPECT_EQ(CoinsOf(model, 1), 1);
  EXPECT_EQ(GoodsOf(model, 1), stock);
}

}  // namespace
