#include <gtest/gtest.h>

#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;
using enum ActionStatus;

/// A player with a city that makes wine.
class Purchases : public testing::Test {
protected:
  Purchases() {
    city = model.GetSystem<CitiesSystem>().CreateCityEntity("Ostia", {ColonistType::LandColonist, CityType::A}, {});
    model.World().Put(city, ProductionGood{{WINE, 1}});
    Stock(model, player, stock);
    CoinsOf(model, player) = 7;
  }

  GameModel model{NewGame(2), 7};
  int32_t player = model.GetCurrentPlayerId();
  Entity city;
  const Goods stock = {{FOOD, 2}, {WINE, 1}, {BRICK, 1}, {TOOL, 1}};
};

TEST_F(Purchases, OfColonistsCostFoodAndATool) {
  Ask(model,
      model.GetSystem<BuyColonistSystem>().CreateBuyColonistExpected(player, {city}, PersonalityType::Tribune, true));
  EXPECT_EQ(model.MakeMove(BuyColonistA{city, ColonistType::LandColonist}, player), OK);
  EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, player, {{TOOL, 1}}), TooMuchGoodsToPay);
  EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, player, {{FOOD, 1}}), OK);
  EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, player, {{TOOL, 1}}), OK);
  EXPECT_EQ(GoodsOf(model, player), (Goods{{FOOD, 1}, {WINE, 1}, {BRICK, 1}}));
  EXPECT_EQ(model.MakeMove(ConfirmBuyColonistA{}, player), OK);

  while (model.Revert(player)) {
  }
  EXPECT_EQ(GoodsOf(model, player), stock);
}

TEST_F(Purchases, OfHousesCostCoinsAndGoods) {
  Ask(model,
      model.GetSystem<BuildHousesSystem>().CreateBuildHousesExpected(player, {city}, 1, PersonalityType::NoType));
  const std::vector<BuildHousesA> choice = {{city}};
  auto& cities = model.GetSystem<CitiesSystem>();
  cities.BuildAHouse(city, 1 - player);
  EXPECT_EQ(model.MakeMove(choice, player), PlayerHasNotEnoughCoins) << "the second one costs twice as much";
  cities.RemoveAHouse(city, 1 - player);
  EXPECT_EQ(model.MakeMove(choice, player), OK);
  EXPECT_EQ(model.MakeMove(PayCoinsA{}, player), OK);
  EXPECT_EQ(CoinsOf(model, player), 3);
  EXPECT_EQ(AnswerWithGoods<PayGoodsA>(model, player, {{BRICK, 1}, {WINE, 1}}), OK);
  EXPECT_EQ(GoodsOf(model, player), (Goods{{FOOD, 2}, {TOOL, 1}}));

  while (model.Revert(player)) {
  }
  EXPECT_EQ(GoodsOf(model, player), stock);
  EXPECT_EQ(CoinsOf(model, player), 7);
}

}  // namespace
