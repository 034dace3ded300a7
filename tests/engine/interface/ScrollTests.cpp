#include "CanvasTest.h"
#include "engine/interface/Button.h"
#include "engine/interface/ScrollBar.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Slider.h"

using namespace engine;
using glm::vec2;

namespace {

/// A scroll view of 200 x 100 at 100, 100 with a content of 200 x 500.
struct ScrollTest : CanvasTest {
  Graphic& frame = add("frame", {100, 100}, {200, 100});
  Graphic& page = add(frame.GetNode(), "page", {0, -400}, {200, 500});
  ScrollView& view = frame.GetNode().Add<ScrollView>();
  std::vector<float> heard;

  ScrollTest() {
    frameLength = 0.01;
    view.SetContent(page.GetNode());
    view.SetScrollsAlong(Horizontal, false);
    scene.RunFrame(0.01);
    view.Listen(view.Changed, [this](const vec2& position) { heard.push_back(position.y); });
  }
  float place() { return page.GetRectangle().AnchoredPosition().y; }
};

}  // namespace

TEST_F(ScrollTest, ThePositionGoesFromTheBottomToTheTop) {
  EXPECT_EQ(view.NormalizedPosition(), vec2(0, 1));
  view.SetNormalizedPosition(Vertical, 0.25f);
  EXPECT_EQ(place(), -100);
  EXPECT_TRUE(heard.empty());
  scene.RunFrame(0.01);
  scene.RunFrame(0.01);
  EXPECT_THAT(heard, testing::ElementsAre(0.25f));

  // A new size of the content also changes the scroll position. The content grows at its top.
  page.GetRectangle().SetHeight(900);
  scene.RunFrame(0.01);
  EXPECT_EQ(heard.back(), 0.125f);
  // Content that is smaller than the view is placed by its pivot.
  page.GetRectangle().SetHeight(50);
  wait(1);
  EXPECT_EQ(place(), 0);
}

TEST_F(ScrollTest, ContentGlidesOnAfterADragAndStopsAtItsEnds) {
  press({150, 110});
  for (float y = 110; y <= 160; y += 10) move({150, y});
  EXPECT_NEAR(place(), -360, 0.01);
  release({150, 160});
  EXPECT_GT(view.Velocity().y, 100);
  wait(0.1);
  EXPECT_GT(place(), -350);
  wait(5);
  EXPECT_EQ(view.Velocity(), vec2(0));

  // If an elastic content is dragged beyond its end, it follows less and less, and then returns.
  view.SetNormalizedPosition(Vertical, 0);
  press({150, 110});
  move({150, 120});
  move({150, 170});
  EXPECT_GT(place(), 10);
  EXPECT_LT(place(), 40);
  release({150, 170});
  wait(2);
  EXPECT_NEAR(place(), 0, 0.02);

  view.Edges = ScrollView::Movement::Clamped;
  view.SetVelocity({0, 5000});
  wait(1);
  EXPECT_NEAR(place(), 0, 0.02);
  view.SetVelocity({0, -50000});
  wait(1);
  EXPECT_NEAR(place(), -400, 0.02);
}

TEST_F(ScrollTest, ATapStopsGlidingContentWithoutAClick) {
  int clicks = 0;
  auto& entry = page.GetNode().Add<Button>();
  const auto subscription = entry.Clicked.Subscribe([&] { ++clicks; });
  view.SetVelocity({0, 900});
  click({150, 150});
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(view.Velocity(), vec2(0));
  click({150, 150});
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, TheWheelStopsAtTheEnds) {
  const auto scroll = [&](float lines) {
    scene.Service<Input>().Play(
        PointerEvent{.What = PointerEvent::Kind::Scroll, .Position = {150, 150}, .Scroll = {0, lines}});
    scene.RunFrame(0.01);
  };
  scroll(-3);
  EXPECT_EQ(place(), -370);
  scroll(5);
  EXPECT_EQ(place(), -400);
}

TEST_F(ScrollTest, ABarShowsAndMovesTheContent) {
  Graphic& way = add("bar", {310, 100}, {10, 100});
  Graphic& handle = add(way.GetNode(), "handle", {0, 0}, {0, 0});
  auto& bar = way.GetNode().Add<ScrollBar>();
  bar.SetGrowsTo(Direction::Up);
  bar.SetHandle(handle.GetNode());
  view.SetBar(Vertical, bar, true);
  EXPECT_EQ(bar.Value(), 1);
  view.SetNormalizedPosition(Vertical, 0.5);
  wait(0.1);
  EXPECT_FLOAT_EQ(bar.Size(), 0.2f);
  EXPECT_EQ(bar.Value(), 0.5f);
  EXPECT_FLOAT_EQ(handle.GetRectangle().AnchorMin().y, 0.4f);

  // The handle is gripped a little above its middle and keeps this distance to the pointer.
  press({315, 155});
  move({315, 175});
  EXPECT_NEAR(bar.Value(), 0.75, 0.001);
  EXPECT_NEAR(place(), -300, 0.01);
  release({315, 175});
  // A press beside the handle moves it by its own length until it reaches the pointer.
  press({315, 105});
  wait(0.1);
  EXPECT_NEAR(handle.GetRectangle().AnchorMin().y, 0, 0.001);
  release({315, 105});

  page.GetRectangle().SetHeight(80);
  wait(0.1);
  EXPECT_FALSE(way.GetNode().IsActive());
}

TEST_F(ScrollTest, ASliderFollowsPointerAndKeys) {
  Graphic& way = add("slider", {100, 10}, {100, 20});
  Graphic& fill = add(way.GetNode(), "fill", {0, 0}, {0, 0});
  auto& slider = way.GetNode().Add<Slider>();
  slider.SetFill(fill.GetNode());
  slider.SetRange(10, 20);
  slider.SetWholeNumbers(true);
  std::vector<float> values;
  slider.Listen(slider.Changed, [&](float value) { values.push_back(value); });
  press({132, 20});
  move({168, 20});
  release({168, 20});
  strike(SDL_SCANCODE_RIGHT);
  strike(SDL_SCANCODE_LEFT);
  slider.SetValue(100);
  EXPECT_THAT(values, testing::ElementsAre(13, 17, 18, 17, 20));
  slider.SetGrowsTo(Direction::Left);
  slider.SetValueQuietly(12);
  EXPECT_FLOAT_EQ(fill.GetRectangle().AnchorMin().x, 0.8f);
}
