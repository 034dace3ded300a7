/*
 * Tests the switch between alternative graphics and the points of a path through waypoints. A
 * switch happens at once or as a blend, which needs frames to finish. The path is computed during
 * the call from the waypoints among its child nodes, so no frame is run for it.
 */
#include <gmock/gmock.h>

#include "kit/controls/effects/BlendSwitchBetweenGraphics_core.h"
#include "kit/controls/effects/DozezPath_core.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

struct EffectsTest : engine::CanvasTest {};

TEST_F(EffectsTest, OfAlternativeGraphicsOneIsSeen) {
  auto& choice = add("place", {0, 0}, {9, 9}).GetNode().Add<BlendSwitchBetweenGraphics_core>();
  for (const char* name : {"a", "b", "c"}) choice.Graphics.emplace_back(add(name, {0, 0}, {9, 9}));
  const auto seen = [&] {
    std::string names;
    for (const auto& graphic : choice.Graphics) {
      if (graphic->GetNode().IsActive() && graphic->Alpha() == 1) names += graphic->GetNode().Name;
    }
    return names;
  };
  choice.SwitchTo(2, false);
  EXPECT_EQ(seen(), "c");
  // There are three graphics, so index 3 doesn't exist and the choice stays as it was.
  choice.SwitchTo(3, false);
  EXPECT_EQ(seen(), "c");
  choice.SwitchTo(0, true);
  for (int i = 0; i < 20; ++i) scene.RunFrame(0.05);
  EXPECT_EQ(seen(), "a");
}

TEST_F(EffectsTest, APathLeadsThroughItsWaypoints) {
  using enum DozezPath_core::PathType;
  auto& path = scene.AddRoot("path").Add<DozezPath_core>();
  EXPECT_TRUE(path.GeneratePath(4).empty());
  for (const glm::vec3 place : {glm::vec3(0), {0, 4, 0}, {4, 4, 0}, {4, 0, 0}}) {
    engine::Node& waypoint = path.GetNode().AddChild("waypoint");
    waypoint.Add<DozezPathWaypoint_core>();
    waypoint.GetTransform().SetLocalPosition(place);
  }
  // `height` is that of the middle of the path.
  for (const auto& [type, height] : {std::pair{Linear, 4.f}, {CatmullRom, 4.5f}, {CubicBezier, 3.f}}) {
    path.Type = type;
    const auto points = path.GeneratePath(4);
    ASSERT_EQ(points.size(), 4u);
    EXPECT_EQ(points.front(), glm::vec3(0));
    EXPECT_NEAR(points[2].x, 2, 0.01);
    // The waypoints have the heights 0, 4, 4 and 0. Halfway, the Catmull-Rom curve weighs them to
    // (36 + 36) / 16 = 4.5 and the Bezier curve to (12 + 12) / 8 = 3.
    EXPECT_NEAR(points[2].y, height, 0.01);
  }
}
