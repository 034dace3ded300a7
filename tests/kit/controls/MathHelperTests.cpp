/*
 * Pins down trigonometric functions that drop the fraction of a degree and keep the rounding
 * errors of float.
 */
#include <gtest/gtest.h>

#include <limits>

#include "kit/controls/numbers/MathHelper_core.h"

using namespace game;

TEST(MathHelper, SeesWholeDegreesOnly) {
  EXPECT_EQ(MathHelper_core::CheapSinDeg(-90), -1);
  EXPECT_EQ(MathHelper_core::CheapSinDeg(0.9F), 0);
  // -720.5 + 3 * 360 is 359.5, which counts as 359.
  EXPECT_EQ(MathHelper_core::CheapCosDeg(-720.5F), MathHelper_core::CheapCosDeg(359));
  EXPECT_FLOAT_EQ(MathHelper_core::CheapSinDeg(180), -8.742278e-08F);
  EXPECT_FLOAT_EQ(MathHelper_core::CheapTanDeg(90), -2.287733e7F);
  // -1e-9 + 360 rounds to 360 in float, so the angle counts as 0.
  EXPECT_EQ(MathHelper_core::CheapCosDeg(-1e-9F), 1);
  EXPECT_EQ(MathHelper_core::CheapCosDeg(std::numeric_limits<float>::infinity()), 1);
}
