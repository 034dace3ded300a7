/*
 * Wraps angles into one turn and takes sine, cosine and tangent of whole degrees.
 */
#include "kit/controls/numbers/MathHelper_core.h"

#include <cmath>
#include <numbers>

namespace game {

namespace {

/// Drops fractions of degrees, and converts the rest to radians.
float toWholeRadians(float degrees) {
  // Wrapping comes first, so fractions are cut downwards: -0.5 becomes 359.5, then 359.
  const auto whole = std::trunc(MathHelper_core::ClampDeg(degrees));
  return whole * (std::numbers::pi_v<float> / 180);
}

}  // namespace

// For example, -90 gives 270 and 725 gives 5. Infinity and NaN give 0.
float MathHelper_core::ClampDeg(float degrees) {
  if (!std::isfinite(degrees)) return 0;
  const auto rest = std::fmod(degrees, 360.0F);
  const auto positive = rest < 0 ? rest + 360 : rest;
  // A tiny negative rest plus 360 can round to 360 itself.
  return positive < 360 ? positive : 0;
}

float MathHelper_core::CheapSinDeg(float degrees) {
  return std::sin(toWholeRadians(degrees));
}

float MathHelper_core::CheapCosDeg(float degrees) {
  return std::cos(toWholeRadians(degrees));
}

float MathHelper_core::CheapTanDeg(float degrees) {
  return std::tan(toWholeRadians(degrees));
}

}  // namespace game
