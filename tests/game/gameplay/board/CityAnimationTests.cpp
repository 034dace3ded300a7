#include "game/gameplay/board/places/CityAnimationController.h"
#include "tests/engine/interface/CanvasTest.h"

using game::CityAnimationController;

struct CityAnimationTests : engine::CanvasTest {};

TEST_F(CityAnimationTests, EachIsSeenAndLeavesNothingBehind) {
  auto& animations = canvas->GetNode().AddChild("animations").Add<CityAnimationController>();
  const auto& figure = *animations.GetNode().Find<engine::ClipView>();
  const std::function<void()> all[] = {
      [&] { animations.StartBuildAnimation(); }, [&] { animations.StartProductionAnimation(); },
      [&] { animations.StartRecruitAnimation(false); }, [&] { animations.StartRecruitAnimation(true); }};
  for (const auto& start : all) {
    start();
    EXPECT_TRUE(figure.IsEnabled() && figure.Player()->IsMoving());
    for (int frame = 0; frame < 30; ++frame) scene.RunFrame(0.05);
    EXPECT_FALSE(figure.IsEnabled());
  }
}
