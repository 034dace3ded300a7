/*
 * Checks how rectangles get their place and size from anchors, pivot, position and size delta, and
 * how changes travel to children and callbacks. Each test starts from a fresh scene with one
 * parent and one child, changes layout values and compares them with results worked out by hand.
 * The parent is never turned or scaled, so world positions follow from adding offsets to its
 * corners.
 */
#include <gmock/gmock.h>

#include "engine/interface/Element.h"
#include "engine/interface/Rectangle.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"

using namespace engine;
using glm::vec2;
using glm::vec3;

namespace {

struct RectangleTest : testing::Test {
  Scene scene;
  Rectangle& parent = Rectangle::Of(scene.AddRoot("parent"));
  // Built after the parent, whose node it hangs on, so the order of these members matters.
  Rectangle& child = Rectangle::Of(parent.GetNode().AddChild("child"));

  RectangleTest() {
    parent.SetSizeDelta({200, 100});
    parent.SetLocalPosition({1000, 500, 0});
  }
};

/// An element that gets wider by one at each change of its rectangle, up to 300.
struct Grower : Element {
  void OnRectangleChanged() override {
    ++Calls;
    // A nested call would raise the depth to 2, so a deepest of 1 shows that the calls came one
    // after another.
    deepest = std::max(deepest, ++depth);
    if (GetRectangle().Width() < 300 || Endless) GetRectangle().SetWidth(GetRectangle().Width() + 1);
    --depth;
  }
  int Calls = 0;
  int deepest = 0;
  int depth = 0;
  bool Endless = false;
};

}  // namespace

TEST_F(RectangleTest, CornersKeepTheirOffsetsFromTheAnchors) {
  struct Case {
    vec2 AnchorMin, AnchorMax, Pivot, Position, Delta;
    vec2 Size, LowerLeft, OffsetMin, OffsetMax;
  };
  // The parent's lower-left corner is at 900, 450.
  const Case cases[] = {
      {{.5, .5}, {.5, .5}, {.5, .5}, {10, 5}, {40, 20}, {40, 20}, {990, 495}, {-10, -5}, {30, 15}},
      {{0, 1}, {0, 1}, {0, 1}, {10, -5}, {40, 20}, {40, 20}, {910, 525}, {10, -25}, {50, -5}},
      {{0, 0}, {1, 1}, {.5, .5}, {0, 0}, {-20, -10}, {180, 90}, {910, 455}, {10, 5}, {-10, -5}},
      {{.25, 0}, {.75, 0}, {0, 0}, {5, 10}, {0, 30}, {100, 30}, {955, 460}, {5, 10}, {5, 40}},
      {{0, 0}, {1, 1}, {1, 0}, {-20, 10}, {-30, -10}, {170, 90}, {910, 460}, {10, 10}, {-20, 0}},
  };
  for (const Case& one : cases) {
    child.SetAnchors(one.AnchorMin, one.AnchorMax);
    child.SetPivot(one.Pivot);
    child.SetAnchoredPosition(one.Position);
    child.SetSizeDelta(one.Delta);
    // In the first case the anchors meet at 1000, 500. Position 10, 5 puts the pivot at 1010, 505,
    // and half of 40 x 20 less gives 990, 495.
    EXPECT_EQ(child.Size(), one.Size);
    EXPECT_EQ(vec2(child.WorldCorners()[0]), one.LowerLeft);
    EXPECT_EQ(vec2(child.WorldCorners()[2]), one.LowerLeft + one.Size);
    EXPECT_EQ(child.OffsetMin(), one.OffsetMin);
    EXPECT_EQ(child.OffsetMax(), one.OffsetMax);

    // The offsets say the same as position and size delta.
    child.SetSizeDelta({1, 1});
    child.SetOffsetMin(one.OffsetMin);
    child.SetOffsetMax(one.OffsetMax);
    EXPECT_EQ(child.AnchoredPosition(), one.Position);
    EXPECT_EQ(child.SizeDelta(), one.Delta);
  }
}

TEST_F(RectangleTest, AChildFollowsItsParent) {
  child.Stretch({10, 20, 30, 40});
  Rectangle& inner = Rectangle::Of(child.GetNode().AddChild("inner"));
  inner.SetAnchors({1, 1}, {1, 1});
  inner.SetSizeDelta({8, 8});
  // The margins count left, bottom, right, top: 200 - 10 - 30 is 160 and 100 - 20 - 40 is 40.
  EXPECT_EQ(child.Size(), vec2(160, 40));
  EXPECT_EQ(vec2(inner.Position()), vec2(1070, 510));

  parent.SetSizeDelta({400, 200});
  EXPECT_EQ(child.Size(), vec2(360, 140));
  EXPECT_EQ(vec2(inner.Position()), vec2(1170, 560));
  // The position stays while the pivot changes, so the lower-left corner jumps to 1000, 500 and
  // the upper-right one to 1400, 700.
  parent.SetPivot({0, 0});
  EXPECT_EQ(vec2(inner.Position()), vec2(1370, 660));
  child.SetWidth(100);
  EXPECT_EQ(child.SizeDelta(), vec2(-300, -60));

  inner.SetPosition({1000, 500, 0});
  EXPECT_EQ(inner.AnchoredPosition(), vec2(-240, -160));
  // The world position survives the new parent. Only the anchored position is counted anew, from
  // the corner at 1400, 700.
  inner.GetNode().SetParent(&parent.GetNode());
  EXPECT_EQ(vec2(inner.Position()), vec2(1000, 500));
  EXPECT_EQ(inner.AnchoredPosition(), vec2(-400, -200));
}

TEST_F(RectangleTest, PointsConvertBetweenTurnedAndScaledRectangles) {
  child.SetSizeDelta({20, 10});
  child.SetLocalRotation(glm::angleAxis(glm::radians(90.f), vec3(0, 0, 1)));
  child.SetLocalScale(vec3(2));
  const auto corners = child.WorldCorners();
  // The lower-left corner -10, -5 doubles to -20, -10 and turns to 10, -20, hence 1010, 480.
  const vec2 expected[] = {{1010, 480}, {990, 480}, {990, 520}, {1010, 520}};
  for (int index = 0; index < 4; ++index) {
    EXPECT_NEAR(corners[index].x, expected[index].x, 0.001);
    EXPECT_NEAR(corners[index].y, expected[index].y, 0.001);
  }
  const vec2 seen = parent.ConvertTo(child, {-10, 20});
  EXPECT_NEAR(seen.x, 10, 0.001);
  EXPECT_NEAR(seen.y, 5, 0.001);
}

TEST_F(RectangleTest, TheLeftAndBottomEdgeBelongToIt) {
  const Rect rect = parent.LocalRect();
  EXPECT_TRUE(rect.Contains({-100, -50}));
  EXPECT_TRUE(rect.Contains({99.9f, 49.9f}));
  EXPECT_FALSE(rect.Contains({100, 0}));
  EXPECT_FALSE(rect.Contains({0, 50}));
}

TEST_F(RectangleTest, ACallbackMayChangeTheSizeAgain) {
  auto& grower = child.GetNode().Add<Grower>();
  child.SetWidth(290);
  EXPECT_EQ(child.Width(), 300);
  // One call for each width from 290 to 300.
  EXPECT_EQ(grower.Calls, 11);
  EXPECT_EQ(grower.deepest, 1);

  const LogCapture log;
  grower.Endless = true;
  // The chain of changes has no end of its own now, so it must be cut off with one logged error.
  child.SetWidth(200);
  EXPECT_EQ(log.Errors().size(), 1);
}

TEST_F(RectangleTest, APlainPlaceBecomesARectangleAtTheSamePlace) {
  Node& plain = parent.GetNode().AddChild("plain");
  plain.GetTransform().SetLocalPosition({3, 4, 5});
  plain.GetTransform().SetLocalScale(vec3(2));
  Rectangle& below = Rectangle::Of(plain.AddChild("below"));
  below.Stretch();
  // A plain node has no area to stretch over.
  EXPECT_EQ(below.Size(), vec2(0));
  Rectangle& made = Rectangle::Of(plain);
  EXPECT_EQ(made.LocalPosition(), vec3(3, 4, 5));
  EXPECT_EQ(made.LocalScale(), vec3(2));
  EXPECT_EQ(below.Size(), vec2(100));
}
