/*
 * Compares each listed easing curve with known values at a quarter and at half of the way, and
 * checks that it starts at 0 and ends at 1.
 */
#include <gmock/gmock.h>

#include "engine/motion/Ease.h"

using namespace engine;

TEST(Ease, CurvesPassThroughTheirPoints) {
  struct Case {
    Ease Curve;
    float Quarter;
    float Half;
  };
  for (const auto& [curve, quarter, half] : std::initializer_list<Case>{
           {Ease::Linear, 0.25f, 0.5f},
           {Ease::Smooth, 0.15625f, 0.5f},
           {Ease::InSine, 0.0761205f, 0.2928932f},
           {Ease::OutSine, 0.3826834f, 0.7071068f},
           {Ease::InOutSine, 0.1464466f, 0.5f},
           {Ease::InQuadratic, 0.0625f, 0.25f},
           {Ease::OutQuadratic, 0.4375f, 0.75f},
           {Ease::InOutQuadratic, 0.125f, 0.5f},
           {Ease::InCubic, 0.015625f, 0.125f},
           {Ease::OutCubic, 0.578125f, 0.875f},
           {Ease::InOutCubic, 0.0625f, 0.5f},
           {Ease::InQuintic, 0.0009765625f, 0.03125f},
           {Ease::OutQuintic, 0.7626953f, 0.96875f},
           {Ease::InOutQuintic, 0.015625f, 0.5f},
           {Ease::OutExponential, 0.8232233f, 0.96875f},
           {Ease::InBack, -0.0641366f, -0.0876975f},
           {Ease::OutBack, 0.8174097f, 1.0876975f},
           {Ease::InOutBack, -0.0996818f, 0.5f},
       }) {
    SCOPED_TRACE(static_cast<int>(curve));
    EXPECT_NEAR(Apply(curve, 0), 0, 1e-6);
    // Values may leave the range from 0 to 1, as those of the Back curves do. The tolerance is
    // wider here because the table is rounded.
    EXPECT_NEAR(Apply(curve, 0.25f), quarter, 1e-5);
    EXPECT_NEAR(Apply(curve, 0.5f), half, 1e-5);
    // The formula 1 - 2^(-10t) alone gives 0.99902 here, so OutExponential has to reach its end
    // exactly.
    EXPECT_NEAR(Apply(curve, 1), 1, 1e-6);
  }
}
