#include "engine/interface/CanvasScaler.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/windows/screen/BoundsManager.h"
#include "game/windows/screen/ReactOnScreenBreakpointChange_core.h"
#include "game/windows/screen/StretchToScreenEdge.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace game;
using engine::Node;
using engine::Rectangle;
using testing::ElementsAre;

namespace {

struct MainCanvasTest : engine::CanvasTest {
  MainCanvasTest() { SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path())); }
  ~MainCanvasTest() override { SaveDataHandler_core::SetInstance(nullptr); }

  MainCanvasManager& manage(const glm::vec2& pixels, float dotsPerInch) {
    auto& screen = scene.Service<engine::Screen>();
    screen.DotsPerInch = dotsPerInch;
    screen.SetSize(pixels);
    return canvas->GetNode().Add<MainCanvasManager>();
  }
  Node& box(std::string name, const glm::vec2& place, const glm::vec2& size) {
    return add(std::move(name), place, size).GetNode();
  }

  const engine::TemporaryFolder folder;
};

struct Sizes : ReactOnScreenBreakpointChange_core {
  std::vector<ScreenSizeType> Seen;
  void refreshOnScreenBreakpointChanged(ScreenSizeType type) override { Seen.push_back(type); }
};

struct Phone : SafeAreaHelper {
  NotchType Notches = NotchType::Upper;
  NotchType GetNotchType() const override { return Notches; }
};

}  // namespace

TEST_F(MainCanvasTest, SuitsTheScreenOfADesktop) {
  using enum ScreenSizeType;
  struct Case {
    glm::vec2 Pixels;
    float DotsPerInch;
    float UserScale;
    float Height;
    ScreenSizeType Type;
  };
  const Case cases[] = {
      {{1920, 1080}, 96, 1, 1125, Regular},
      {{1280, 720}, 96, 1, 900, Regular},
      {{1024, 576}, 96, 1, 720, Small},
      {{3840, 2160}, 163, 1, 1350, Regular},
      {{1920, 1080}, 0, 1, 1350, Regular},
      {{1920, 1080}, 96, 0.5f, 700, Small},
      {{3840, 2160}, 163, 1.5f, 2025, Regular},
      // 1600 pixels are just too narrow for the regular layout.
      {{1600, 1200}, 96, 1, 1250, Small},
      {{1620, 1200}, 96, 1, 1250, Regular},
      // In an upright window everything is drawn smaller, so that it fits.
      {{900, 1600}, 96, 1, 2133.3333f, Regular},
      {{1600, 1200}, 96, 0.5f, 900, Small},
      // A phone that reports the pixel density of a desktop screen.
      {{1560, 720}, 96, 1, 700, Small},
      // Even on a small screen the user can choose to see more.
      {{1560, 720}, 283, 1, 700, Small},
      {{1560, 720}, 283, 1.2f, 840, Regular},
  };
  for (const Case& device : cases) {
    SCOPED_TRACE(fmt::format("{} x {}", device.Pixels.x, device.Pixels.y));
    GlobalPrefs_core::Instance().UIScaleModifer.Set(device.UserScale);
    auto& manager = manage(device.Pixels, device.DotsPerInch);
    scene.RunFrame(0.01);
    EXPECT_FLOAT_EQ(manager.ReferenceResolution().y, device.Height);
    EXPECT_FLOAT_EQ(manager.ReferenceResolution().x, device.Height * device.Pixels.x / device.Pixels.y);
    EXPECT_FLOAT_EQ(canvas->GetRectangle().Size().y, manager.ReferenceResolution().y);
    EXPECT_EQ(manager.CurrentScreenSizeType(), device.Type);
    manager.Destroy();
    scene.RunFrame(0.01);
  }
}

TEST_F(MainCanvasTest, LargerPhonesAndTabletsShowMore) {
  struct Case {
    glm::vec2 Pixels;
    float DotsPerInch;
    float UserScale;
    float Height;
  };
  auto& manager = manage({1920, 1080}, 96);
  manager.IsPhoneOrTablet = true;
  for (const Case& device :
       {Case{{1280, 720}, 300, 1, 700}, Case{{2400, 1080}, 400, 1, 740.55f}, Case{{2560, 1600}, 276, 1, 1045.67f},
        Case{{2732, 2048}, 264, 1, 1080}, Case{{2732, 2048}, 264, 1.5f, 1620}, Case{{2400, 1080}, 400, 0.5f, 700}}) {
    scene.Service<engine::Screen>().DotsPerInch = device.DotsPerInch;
    scene.Service<engine::Screen>().SetSize(device.Pixels);
    EXPECT_NEAR(manager.GetReferenceResolution(device.UserScale).y, device.Height, 0.1) << device.Pixels.x;
  }
}

TEST_F(MainCanvasTest, TellsOfAnotherResolutionBeforeAnotherSize) {
  auto& manager = manage({1920, 1080}, 96);
  auto& listener = box("listener", {0, 0}, {10, 10}).Add<Sizes>();
  std::vector<std::string> events;
  manager.Listen(manager.OnMainCanvasReferenceResolutionChanged,
                 [&](MainCanvasManager&) { events.emplace_back("resolution"); });
  manager.Listen(manager.OnScreenBreakpointChanged, [&](ScreenSizeType) { events.emplace_back("size"); });
  scene.RunFrame(0.01);
  scene.RunFrame(0.01);
  using enum ScreenSizeType;
  EXPECT_THAT(listener.Seen, ElementsAre(Unknown, Regular));
  events.clear();

  scene.Service<engine::Screen>().SetSize({1024, 576});
  scene.RunFrame(0.01);
  EXPECT_THAT(events, ElementsAre("resolution", "size"));
  EXPECT_THAT(listener.Seen, ElementsAre(Unknown, Regular, Small));

  GlobalPrefs_core::Instance().UIScaleModifer.Set(2);
  scene.RunFrame(0.01);
  EXPECT_EQ(events.size(), 2) << "the user's scale waits for a request";
  manager.RequestRefresh();
  scene.RunFrame(0.01);
  EXPECT_FLOAT_EQ(manager.ReferenceResolution().y, 1440);
}

TEST_F(MainCanvasTest, LeavesNotchesFree) {
  using enum engine::Screen::Notch;
  struct Case {
    engine::Screen::Notch Side;
    float Left;
    float Right;
    float Bottom;
    SafeAreaHelper::NotchType Notches = SafeAreaHelper::NotchType::Upper;
  };
  manage({1000, 700}, 96);
  auto& screen = scene.Service<engine::Screen>();
  screen.SafeArea = engine::Rect{{100, 20}, {800, 680}};
  auto& helper = canvas->GetNode().Add<Phone>();
  Node& area = box("area", {0, 0}, {10, 10});
  helper.SafeAreaTransform = area;
  helper.SwitchOn(false);
  helper.SwitchOn(true);
  for (const Case& phone : {Case{None, 100, 900, 20},
                            {Left, 100, 965, 0},
                            {Right, 35, 900, 0},
                            {Left, 100, 900, 0, SafeAreaHelper::NotchType::Double}}) {
    screen.NotchSide = phone.Side;
    helper.Notches = phone.Notches;
    scene.RunFrame(0.01);
    const auto corners = Rectangle::Of(area).WorldCorners();
    EXPECT_NEAR(corners[0].x, phone.Left, 0.01);
    EXPECT_NEAR(corners[2].x, phone.Right, 0.01);
    EXPECT_NEAR(corners[0].y, phone.Bottom, 0.01);
    EXPECT_NEAR(corners[2].y, 700, 0.01);
  }
}

TEST_F(MainCanvasTest, KnowsTheRoomBetweenPanels) {
  manage({1600, 900}, 0);
  const float scale = canvas->Scale();
  auto& bounds = canvas->GetNode().Add<BoundsManager>();
  int changes = 0;
  bounds.Listen(bounds.OnScreenSizeChanged, [&] { ++changes; });
  EXPECT_NEAR(bounds.SafeArea().Size.x, 1600 / scale, 0.01) << "in units of the canvas, as the windows are";
  bounds.LeftBound = box("left", {0, 0}, {100, 300});
  bounds.LowerBound = box("lower", {0, 0}, {500, 40});
  const engine::Rect free = bounds.SafeArea();
  EXPECT_NEAR(free.Min.x, 100, 0.01);
  EXPECT_NEAR(free.Min.y, 40, 0.01);
  EXPECT_NEAR(free.Size.x, 1600 / scale - 100, 0.01);
  scene.RunFrame(0.01);
  scene.RunFrame(0.01);
  EXPECT_EQ(changes, 1);
}

TEST_F(MainCanvasTest, StretchesOutOfTheSafeArea) {
  Node& parent = box("safe area", {90, 0}, {600, 500});
  Node& bar = parent.AddChild("bar", [](Node& node) {
    Rectangle::Of(node).Stretch();
    auto& stretch = node.Add<StretchToScreenEdge>();
    stretch.Aligment = StretchToScreenEdge::StretchAligment::LEFT;
    stretch.BorderWidth = 10;
  });
  scene.RunFrame(0.01);
  const auto corners = Rectangle::Of(bar).WorldCorners();
  EXPECT_FLOAT_EQ(corners[0].x, -10);
  EXPECT_FLOAT_EQ(corners[2].x, 690);
  EXPECT_FLOAT_EQ(corners[2].y, 500);
}
