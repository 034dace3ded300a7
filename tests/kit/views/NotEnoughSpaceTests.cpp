#include <gtest/gtest.h>

#include <algorithm>

#include "game/views/ViewStage.h"
#include "kit/controls/goods/NotEnoughSpaceViewController.h"

using namespace game;

TEST(NotEnoughSpaceTests, NoMoreGoodsAreChosenThanFit) {
  const auto samples = AllSamples();
  ViewStage stage(*std::ranges::find(samples, "Widgets/Not enough space", &Sample::View));
  auto& window = *stage.Scene().Find<NotEnoughSpaceViewController>();
  const auto toggle = [&](int index) -> GoodToggle& { return *window.Goods->Child(index).Find<GoodToggle>(); };
  ASSERT_TRUE(toggle(1).IsOn()) << "only one fits, and it is chosen";
  toggle(0).SetOn(true);
  EXPECT_FALSE(toggle(0).IsOn());
  toggle(1).SetOn(false);
  toggle(0).SetOn(true);
  EXPECT_TRUE(toggle(0).IsOn());
}
