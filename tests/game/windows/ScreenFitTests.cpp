#include "game/windows/screen/AdjustToScreen.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;
using engine::Node;

namespace {

/// A canvas whose window shrinks from a desktop screen to a small size.
struct ScreenFitTest : engine::CanvasTest {
  ScreenFitTest() {
    scene.Service<engine::Screen>().SetSize({1920, 1080});
    canvas->GetNode().Add<MainCanvasManager>();
    wait(1.5);
  }
  void shrink() {
    scene.Service<engine::Screen>().SetSize({1000, 560});
    wait(1.5);
  }
};

}  // namespace

TEST_F(ScreenFitTest, ABuilderAdjustsSizesToEveryScreen) {
  auto& box = add("box", {0, 0}, {10, 10});
  bool isSmallNow = true;
  box.GetNode().AddChild("adjusted", [&](Node& node) {
    node.Add<AdjustToScreen>().Adjust = [&](const glm::vec2& seen, bool isSmall) {
      box.GetRectangle().SetWidth(seen.x / 2);
      isSmallNow = isSmall;
    };
  });
  for (const bool isSmall : {false, true}) {
    if (isSmall) shrink();
    EXPECT_FLOAT_EQ(box.GetRectangle().Width(), canvas->GetRectangle().Width() / 2);
    EXPECT_EQ(isSmallNow, isSmall);
  }
}
