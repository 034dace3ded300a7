#include <gtest/gtest.h>

#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;
using enum ActionStatus;

/// An invalid good, as another device might send it.
constexpr auto NoGood = static_cast<GoodType>(INT32_MIN);

TEST(GainingGoods, FillsTheStorehouseOrTakesEverything) {
  const struct {
    Goods Stock;
    int32_t SpaceLeft;
    Goods Offer, Taken;
    ActionStatus Status;
  } cases[] = {
      {{}, 2, {{BRICK, 3}}, {{BRICK, 2}}, OK},
      {{}, 2, {{BRICK, 3}}, {{BRICK, 1}}, NotEnoughGoodsChoosen},
      {{}, 2, {{BRICK, 3}}, {{BRICK, 3}}, NoSpaceLeftInStorehouse},
      {{}, 5, {{BRICK, 2}}, {{BRICK, 3}}, GoodsCountDoesNotMatch},
      {{}, 5, {{BRICK, 1}, {FOOD, 1}, {BRICK, 1}}, {{FOOD, 1}, {BRICK, 2}}, OK},
      {{}, 1, {{BRICK, 1}, {FISH, 1}}, {{FISH, 1}}, OK},
      {{}, 1, {{BRICK, 1}, {FISH, 1}}, {{BRICK, 1}, {FISH, 1}}, NoSpaceLeftInStorehouse},
      {{{FISH, 1}}, 0, {{FISH, 1}}, {{FISH, 1}}, OK},
      {{{FISH, 2}}, 0, {{FISH, 1}}, {{FISH, 1}}, NoSpaceLeftInStorehouse},
      {{{FISH, 1}}, 1, {{FISH, 3}}, {{FISH, 3}}, OK},
      {{{WINE, 9}}, 2, {{BRICK, 2}}, {{BRICK, 3}, {WINE, -1}}, GoodsCountDoesNotMatch},
      {{}, 2, {{BRICK, 2}}, {{BRICK, INT32_MAX}, {BRICK, INT32_MAX}}, GoodsCountDoesNotMatch},
      {{}, 2, {{BRICK, 1}}, {{NoGood, 1}}, GoodsCountDoesNotMatch},
  };
  for (const auto& c : cases) {
    GameModel model(NewGame(2), 7);
    Stock(model, 0, c.Stock, c.SpaceLeft);
    Ask(model, model.GetSystem<GainGoodSystem>().CreateGainGoodExpected(0, c.Offer, PersonalityType::NoType, true));
    EXPECT_EQ(AnswerWithGoods<GainGoodA>(model, 0, c.Taken), c.Status) << &c - cases;
    EXPECT_EQ(model.Undo(0), c.Status == OK) << &c - cases;
    EXPECT_EQ(GoodsOf(model, 0), c.Stock) << &c - cases;
  }
}

TEST(PayingGoods, TakesExactlyThePrice) {
  const Goods stock = {{FOOD, 2}, {WINE, 2}, {BRICK, 2}, {SALT, 2}, {FISH, 4}};
  const struct {
    Goods Price, Paid;
    ActionStatus Status;
  } cases[] = {
      {{{BRICK, 1}, {ANY, 1}}, {{BRICK, 1}, {WINE, 1}}, OK},
      {{{BRICK, 1}, {ANY, 1}}, {{SALT, 2}}, OK},
      {{{BRICK, 1}, {ANY, 1}}, {{BRICK, 1}, {SALT, 1}}, OK},
      {{{BRICK, 1}, {ANY, 1}}, {{BRICK, 1}}, PlayerDoesNotHaveEnoughSpecifiedGood},
      {{{BRICK, 1}, {ANY, 1}}, {{BRICK, 1}, {WINE, 2}}, TooMuchGoodsToPay},
      {{{BRICK, 1}, {ANY, 1}}, {{BRICK, 1}, {FISH, 1}}, CantUseThisGoodAsAnyGood},
      {{{FISH, 2}}, {{FISH, 1}, {SALT, 1}}, OK},
      {{{FISH, 2}}, {{FISH, 3}}, CantUseThisGoodAsAnyGood},
      {{{SALT, 1}}, {{BRICK, 1}}, PlayerDoesNotHaveEnoughSpecifiedGood},
      {{{TOOL, 1}}, {{TOOL, 1}}, PlayerDoesNotHaveEnoughSpecifiedGood},
      {{{TOOL, 1}}, {{ANY, 1}, {SALT, 1}}, PlayerDoesNotHaveEnoughSpecifiedGood},
      {{{BRICK, 1}}, {{BRICK, 2}, {WINE, -1}}, TooMuchGoodsToPay},
      {{{ANY, 1}}, {{NoGood, 1}}, PlayerDoesNotHaveEnoughSpecifiedGood},
  };
  for (const auto& c : cases) {
    GameModel model(NewGame(2), 7);
    Stock(model, 0, stock);
    Ask(model, model.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(0, c.Price));
    EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, 0, c.Paid), c.Status) << &c - cases;
    EXPECT_EQ(GoodsOf(model, 0) != stock, c.Status == OK) << &c - cases;
    EXPECT_EQ(model.Undo(0), c.Status == OK) << &c - cases;
    EXPECT_EQ(GoodsOf(model, 0), stock) << &c - cases;
  }
}

TEST(PayingCoins, TakesFromThePartnerWhatThePlayerLacks) {
  RulesDataContainer team{};
  team.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  const struct {
    RulesDataContainer Variants;
    int32_t Own, Partners;
    ActionStatus Status;
    int32_t OwnLeft, PartnersLeft;
  } cases[] = {
      {{}, 5, 9, OK, 0, 9},   {{}, 3, 9, PlayerHasNotEnoughCoins, 3, 9},   {team, 7, 1, OK, 2, 1},
      {team, 3, 4, OK, 0, 2}, {team, 3, 1, PlayerHasNotEnoughCoins, 3, 1},
  };
  for (const auto& c : cases) {
    GameModel model(NewGame(4, MapName::Italy, c.Variants), 7);
    CoinsOf(model, 0) = c.Own;
    CoinsOf(model, 1) = c.Partners;
    Ask(model, model.GetSystem<PayCoinsSystem>().CreatePayCoinsExpected(0, 5));
    EXPECT_EQ(model.MakeMove(PayCoinsA{}, 0), c.Status) << &c - cases;
    EXPECT_EQ(CoinsOf(model, 0), c.OwnLeft) << &c - cases;
    EXPECT_EQ(CoinsOf(model, 1), c.PartnersLeft) << &c - cases;
    EXPECT_EQ(model.Undo(0), c.Status == OK) << &c - cases;
    EXPECT_EQ(CoinsOf(model, 0), c.Own) << &c - cases;
    EXPECT_EQ(CoinsOf(model, 1), c.Partners) << &c - cases;
  }
}

TEST(PayingCoins, CannotBeSkipped) {
  GameModel model(NewGame(2), 7);
  Ask(model, model.GetSystem<PayCoinsSystem>().CreatePayCoinsExpected(0, 5));
  ActionInfo skip(0);
  skip.Skipped = true;
  EXPECT_EQ(model.MakeMove(skip), ThisActionCantBeSkipped);
}

TEST(GainingCoins, MayServeAnotherPlayer) {
  GameModel model(NewGame(2), 7);
  CoinsOf(model, 0) = CoinsOf(model, 1) = 5;
  const Entity gain = model.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(0, 3);
  model.World().Put(gain, OtherPlayerActionTarget{1});
  Ask(model, gain);
  EXPECT_EQ(model.MakeMove(GainCoinsA{}, 0), OK);
  EXPECT_EQ(CoinsOf(model, 0), 5);
  EXPECT_EQ(CoinsOf(model, 1), 8);
  EXPECT_TRUE(model.Undo(0));
  EXPECT_EQ(CoinsOf(model, 1), 5);
}

}  // namespace
