#include "game/gameplay/board/places/CityCost.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "tests/engine/interface/CanvasTest.h"

namespace {

using namespace game;

struct CityCostTests : engine::CanvasTest {
  CityCost& cost = AddCityCost(canvas->GetNode());

  const engine::Label* textOf(std::string_view name) const {
    const auto* part = cost.GetNode().FindChild(std::string(name));
    return part ? part->Find<engine::Label>() : nullptr;
  }
};

TEST_F(CityCostTests, ALoweredPriceShowsTheUsualOneBesideIt) {
  cost.Show({.Coins = 0}, {.Coins = 3});
  ASSERT_TRUE(textOf("Number") && textOf("Usual"));
  EXPECT_EQ(textOf("Number")->Text(), "0");
  EXPECT_EQ(textOf("Usual")->Text(), "(3)");
  cost.Show({.Coins = 3}, {.Coins = 3});
  EXPECT_FALSE(textOf("Usual"));
  // If houses never cost coins, no number is shown.
  cost.Show({.Coins = 0}, {.Coins = 0});
  EXPECT_FALSE(textOf("Number"));
}

TEST_F(CityCostTests, GoodsThatATilePaysAreStruckOut) {
  const auto goods = [](std::vector<GoodTypeWithQuantity> list) { return StorehouseSystem::GetCostArray(list); };
  cost.Show({.Goods = goods({{GoodType::WINE, 1}})}, {.Goods = goods({{GoodType::BRICK, 1}, {GoodType::WINE, 1}})});
  const auto parts = cost.GetNode().Children();
  ASSERT_EQ(parts.size(), 2u);
  EXPECT_TRUE(parts[0]->FindChild("Icon")->FindChild("Struck"));
  EXPECT_FALSE(parts[1]->FindChild("Icon")->FindChild("Struck"));
}

TEST_F(CityCostTests, WhatIsMissingLightsUpEvenIfItIsMarkedAgain) {
  const auto mark = [this] {
    cost.ResetMissing();
    cost.SetMissing(GoodType::NONE);
  };
  cost.Show({.Coins = 3}, {.Coins = 3});
  const auto usual = textOf("Number")->Alpha();
  mark();
  EXPECT_LT(textOf("Number")->Alpha(), usual);
  const auto& ground = *cost.GetNode().Children().front()->FindChild("Ground")->Find<engine::Graphic>();
  const auto before = ground.Color();
  cost.AnimateMissing();
  mark();
  wait(0.5);
  EXPECT_NE(ground.Color(), before);
  wait(1);
  EXPECT_EQ(ground.Color(), before);
  cost.ResetMissing();
  EXPECT_EQ(textOf("Number")->Alpha(), usual);
}

}  // namespace
