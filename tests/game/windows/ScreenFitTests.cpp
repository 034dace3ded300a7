#include "game/windows/controls/places/PreserveAspectRatio_core.h"
#include "game/windows/controls/places/RectTransformFollower.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/manager/MultipleViewsWindowController_core.h"
#include "game/windows/screen/AdjustToScreen.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;
using engine::Node;

namespace {

/// A canvas that goes from a desktop to a small window.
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

TEST_F(ScreenFitTest, AFollowerKeepsToItsTargetAndAnAspectToItsWidth) {
  auto& target = add("target", {100, 100}, {200, 50});
  auto& follower = add("follower", {0, 0}, {10, 10}).GetNode().Add<RectTransformFollower>();
  follower.Target = target.GetNode();
  follower.Padding = {20, 0};
  auto& aspect = add("aspect", {0, 0}, {10, 10}).GetNode().Add<PreserveAspectRatio_core>();
  aspect.AspectRatio = 2;
  target.GetRectangle().SetAnchoredPosition({300, 200});
  aspect.GetRectangle().SetWidth(80);
  wait(1.5);
  EXPECT_EQ(follower.GetRectangle().Size(), glm::vec2(220, 50));
  EXPECT_EQ(follower.GetTransform().Position(), target.GetTransform().Position());
  EXPECT_EQ(aspect.GetRectangle().Size(), glm::vec2(80, 40));
}

TEST_F(ScreenFitTest, TheViewForSmallScreensTakesOverAsTheOtherOneStands) {
  const auto addView = [&](const char* name) -> BaseMinimizedView& {
    return canvas->GetNode().AddChild(name).Add<BaseMinimizedView>();
  };
  auto& big = addView("big");
  auto& small = addView("small");
  MultipleViewsWindowController_core* window = nullptr;
  canvas->GetNode().AddChild("window", [&](Node& node) {
    window = &node.Add<MultipleViewsWindowController_core>();
    window->BigScreensWindowView = big;
    window->SmallScreensWindowView = small;
  });
  int closed = 0;
  window->Listen(window->OnClosed, [&](ViewController&) { ++closed; });
  window->Open(false);
  wait(1.5);
  shrink();
  EXPECT_EQ(small.ViewState(), ViewState::OPENED);
  EXPECT_EQ(big.ViewState(), ViewState::CLOSED);
  EXPECT_EQ(closed, 0) << "for everybody else the window is still open";
}
