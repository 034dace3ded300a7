/*
 * Checks the points, ends and shape of straight and smoothed curves.
 */
#include <gmock/gmock.h>

#include "engine/motion/Curve.h"

using namespace engine;

TEST(Curve, PassesThroughItsPointsAndStaysWithinThem) {
  const Curve straight{{1, 10}, {3, 20}, {4, 0}};
  for (const auto& [at, value] : {std::pair(0.f, 10.f), {2.f, 15.f}, {3.f, 20.f}, {3.5f, 10.f}, {9.f, 0.f}}) {
    // Outside its points a curve keeps the nearest end value, as at 0 and 9.
    EXPECT_FLOAT_EQ(straight(at), value);
  }
  EXPECT_FLOAT_EQ(Curve()(0.3f), 0.3f);

  const Curve flight = Curve::Smooth({{0, 0}, {0.5f, 1}, {1, 0}});
  EXPECT_FLOAT_EQ(flight(0.5f), 1);
  EXPECT_GT(flight(0.25f), 0.6f);
  const Curve stairs = Curve::Smooth({{0, 0}, {1, 0}, {2, 5}, {3, 5}, {4, 6}});
  for (float at = 0, before = 0; at < 4; at += 0.1f) {
    // Rising points must not make the curve dip. The slack allows for rounding.
    EXPECT_GE(stairs(at), before - 1e-5f) << at;
    before = stairs(at);
  }
  EXPECT_FLOAT_EQ(Curve::Smooth({{0, 0}, {1, 1}})(0.3f), 0.3f);
}
