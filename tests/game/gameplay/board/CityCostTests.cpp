#include "game/gameplay/board/places/CityCost.h"
#include "tests/engine/interface/CanvasTest.h"

struct CityCostTests : engine::CanvasTest {};

TEST_F(CityCostTests, ATileThatPaysTheCoinsIsSeenToDoSo) {
  auto& cost = game::AddCityCost(canvas->GetNode());
  cost.Show({.Coins = 0}, 3);
  EXPECT_TRUE(cost.GetNode().FindChild("Number"));
  // If houses never cost coins, no number is shown.
  cost.Show({.Coins = 0}, 0);
  EXPECT_FALSE(cost.GetNode().FindChild("Number"));
}
