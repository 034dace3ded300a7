#include <gtest/gtest.h>

#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "game/rules/goods/SelectGoodFromListToPaySystem.h"
#include "game/rules/goods/SellOrKeepGoodSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;
using enum ActionStatus;

class GoodsChoices : public testing::Test {
protected:
  Goods offerOf(Entity gain) const { return model.GetSystem<GainGoodSystem>().GetGoodsListFromExpected(gain); }

  GameModel model{NewGame(2), 7};
  int32_t player = model.GetCurrentPlayerId();
};

TEST_F(GoodsChoices, ToPayAcceptSalt) {
  const struct {
    Goods Stock;
    GoodType Choice;
    ActionStatus Status;
  } cases[] = {
      {{{FOOD, 1}}, FOOD, OK},
      {{{SALT, 1}}, SALT, OK},
      {{{SALT, 1}}, FOOD, OK},
      {{{FOOD, 1}}, SALT, PlayerDoesNotHaveEnoughSpecifiedGood},
      {{{WINE, 1}}, WINE, GoodTypeDoesNotMatch},
  };
  for (const auto& c : cases) {
    Stock(model, player, c.Stock);
    Ask(model,
        model.GetSystem<SelectGoodFromListToPaySystem>().CreateNewSelectGoodFromListEntity(player, {FOOD, TOOL}));
    EXPECT_EQ(model.MakeMove(SelectGoodFromListToPayA{c.Choice}, player), c.Status) << &c - cases;
    if (c.Status != OK) continue;
    EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, player, c.Stock), OK) << &c - cases;
  }
}

TEST_F(GoodsChoices, ToGainBringGoodsAtOnceOrLater) {
  auto& choices = model.GetSystem<SelectGoodFromListToGainSystem>();
  Ask(model, choices.CreateNewSelectGoodFromListEntity(player, std::vector{BRICK, WINE}, {}, PersonalityType::NoType));
  EXPECT_EQ(model.MakeMove(SelectGoodFromListToGainA{WINE}, player), OK);
  const Entity gain = model.GetExpected(player);
  EXPECT_EQ(offerOf(gain), (Goods{{WINE, 1}}));

  Ask(model,
      choices.CreateNewSelectGoodFromListEntity(player, Goods{{BRICK, 1}, {TOOL, 2}}, gain, PersonalityType::Prefect));
  EXPECT_EQ(model.MakeMove(SelectGoodFromListToGainA{TOOL}, player), OK);
  EXPECT_EQ(offerOf(gain), (Goods{{TOOL, 2}, {WINE, 1}}));
  EXPECT_TRUE(model.Undo(player));
  EXPECT_EQ(offerOf(gain), (Goods{{WINE, 1}}));
}

TEST_F(GoodsChoices, ToSellOrToKeepLeadToCoinsOrGoods) {
  const Entity gain = model.GetSystem<GainGoodSystem>().CreateGainGoodExpected(player, {{FOOD, 1}, {FOOD, 1}},
                                                                               PersonalityType::Prefect, true);
  Ask(model, gain);
  const auto decide = [&](Entity pendingGain, GoodTypeWithQuantity good, SellOrKeepGoodActionType decision) {
    Ask(model, model.GetSystem<SellOrKeepGoodSystem>().CreateSellOrKeepGoodExpected(player, pendingGain, good));
    return model.MakeMove(SellOrKeepGoodA{decision}, player);
  };
  EXPECT_EQ(decide(gain, {FOOD, 1}, SellOrKeepGoodActionType::NONE), InvalidActionType);
  EXPECT_EQ(decide(gain, {FOOD, 1}, SellOrKeepGoodActionType::KEEP), OK);
  EXPECT_EQ(offerOf(gain), (Goods{{FOOD, 3}}));
  EXPECT_TRUE(model.Undo(player));
  EXPECT_EQ(offerOf(gain), (Goods{{FOOD, 1}, {FOOD, 1}}));

  EXPECT_EQ(decide({}, {FISH, 2}, SellOrKeepGoodActionType::SELL), OK);
  EXPECT_EQ(model.GetComponentData<GainCoinsE>(model.GetExpected(player)).CoinsQuantity, 8);
  EXPECT_EQ(decide({}, {FISH, 2}, SellOrKeepGoodActionType::KEEP), OK);
  EXPECT_EQ(offerOf(model.GetExpected(player)), (Goods{{FISH, 2}}));
}

}  // namespace
