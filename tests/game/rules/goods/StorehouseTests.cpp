#include <gtest/gtest.h>

#include "game/rules/goods/ChangeStorehouseSpaceSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;

TEST(Storehouses, StartWithWhatMapAndVariantsSay) {
  RulesDataContainer salt{}, team{}, alternative{};
  salt.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  team.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  alternative.ruleVariantAlternativeStart = RuleVariantAlternativeStart::Enabled;
  const struct {
    const char* What;
    MapName Map;
    RulesDataContainer Variants;
    int32_t Order, Land, Sea, Food, Salt, SpaceLeft;
  } cases[] = {
      {"plain", MapName::Italy, {}, 0, 2, 2, 2, 0, 2},
      {"salt", MapName::Italy, salt, 0, 2, 2, 1, 1, 2},
      {"Balearica", MapName::Balearica, {}, 1, 3, 1, 2, 0, 2},
      {"bought goods", MapName::Italy, alternative, 0, 2, 2, 0, 0, 8},
      {"first teammate", MapName::Gallia, team, 1, 2, 2, 2, 0, 2},
      {"second teammate", MapName::Italy, team, 2, 3, 3, 2, 0, 0},
      {"second teammate in Gallia", MapName::Gallia, team, 3, 3, 2, 2, 0, 1},
  };
  for (const auto& c : cases) {
    GameModel model(NewGame(4, c.Map, c.Variants), 7);
    const auto& storehouses = model.GetSystem<StorehouseSystem>();
    const Entity storehouse =
        storehouses.GetStorehouseEntityWithPlayerID(model.GetSystem<PlayersSystem>().GetPlayerIdWithOrder(c.Order));
    const auto colonists = model.World().Get<ColonistsCount>(storehouse);
    EXPECT_EQ(colonists.LandColonistsCount, c.Land) << c.What;
    EXPECT_EQ(colonists.SeaColonistsCount, c.Sea) << c.What;
    EXPECT_EQ(storehouses.GetGoodCount(storehouse, FOOD), c.Food) << c.What;
    EXPECT_EQ(storehouses.GetGoodCount(storehouse, SALT), c.Salt) << c.What;
    EXPECT_EQ(storehouses.GetStorageSpaceLeft(storehouse), c.SpaceLeft) << c.What;
  }
}

TEST(Storehouses, PayWithSaltWhatIsMissingExceptFish) {
  GameModel model(NewGame(2), 7);
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(0);
  const struct {
    Goods Stock, Cost;
    bool CanPay;
  } cases[] = {
      {{{SALT, 1}}, {{BRICK, 1}}, true},
      {{{SALT, 1}}, {{BRICK, 1}, {FOOD, 1}}, false},
      {{{SALT, 2}, {FOOD, 1}}, {{BRICK, 1}, {FOOD, 1}, {WINE, 1}}, true},
      {{{SALT, 3}}, {{FISH, 1}}, false},
      {{{SALT, 1}}, {{BRICK, 1}, {SALT, 1}}, false},
      {{{BRICK, 1}}, {{BRICK, 1}, {BRICK, 1}}, false},
  };
  for (const auto& c : cases) {
    Stock(model, 0, c.Stock);
    EXPECT_EQ(storehouses.CanFullfillCost(storehouse, c.Cost), c.CanPay) << &c - cases;
  }
  EXPECT_FALSE(storehouses.CanFullfillCost({}, Goods{}));
}

TEST(Storehouses, GiveColonistsAndTakeThemBack) {
  GameModel model(NewGame(2), 7);
  auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(0);
  const Entity requester = model.World().Create<ResultEntityID>();
  const auto land = [&] { return model.World().Get<ColonistsCount>(storehouse).LandColonistsCount; };

  EXPECT_TRUE(storehouses.RemoveColonist(requester, storehouse, ColonistType::LandColonist, true));
  EXPECT_TRUE(storehouses.RemoveColonist(requester, storehouse, ColonistType::LandColonist, true));
  EXPECT_FALSE(storehouses.RemoveColonist(requester, storehouse, ColonistType::LandColonist, true));
  EXPECT_FALSE(storehouses.RemoveColonist(requester, storehouse, ColonistType::SeaAndLandColonist, true));
  EXPECT_EQ(land(), 0);

  const auto results = model.World().GetBuffer<ResultEntityID>(requester);
  ASSERT_EQ(results.Length(), 2);
  storehouses.UndoResult(results[1].Entity);
  EXPECT_EQ(land(), 1);
  storehouses.UndoResult(results[0].Entity);
  EXPECT_EQ(land(), 2);
}

TEST(Storehouses, ShrinkOnlyWhereSlotsAreFree) {
  GameModel model(NewGame(2), 7);
  auto& changes = model.GetSystem<ChangeStorehouseSpaceSystem>();
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(0);

  Ask(model, changes.CreateChangeStorehouseSpaceEntity(0, -3));
  EXPECT_EQ(model.MakeMove(ChangeStorehouseSpaceA{}, 0), ActionStatus::CantHaveStorageSpaceLessThanZero);
  Ask(model, changes.CreateChangeStorehouseSpaceEntity(0, 4));
  EXPECT_EQ(model.MakeMove(ChangeStorehouseSpaceA{}, 0), ActionStatus::OK);
  EXPECT_EQ(storehouses.GetMaxStorageSpace(storehouse), 16);
  EXPECT_TRUE(model.Undo(0));
  EXPECT_EQ(storehouses.GetMaxStorageSpace(storehouse), 12);
}

}  // namespace
