#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

/// The factor s in the back curve t²((s + 1)t - s). With this value, the curve overshoots by a tenth of the way.
constexpr float overshoot = 1.70158f;
/// The factor s for InOutBack, which overshoots at both ends.
constexpr float doubleOvershoot = overshoot * 1.525f;

float sine(float time) {
  return 1 - std::cos(time * std::numbers::pi_v<float> / 2);
}
float quadratic(float time) {
  return time * time;
}
float cubic(float time) {
  return time * time * time;
}
float quintic(float time) {
  return cubic(time) * quadratic(time);
}
float back(float time) {
  return quadratic(time) * ((overshoot + 1) * time - overshoot);
}
float doubleBack(float time) {
  return quadratic(time) * ((doubleOvershoot + 1) * time - doubleOvershoot);
}

using Curve = float (*)(float);

/// Returns the value of an "Out" curve, which is the "In" curve backwards.
float out(Curve in, float time) {
  return 1 - in(1 - time);
}
float inOut(Curve in, float time) {
  return time < 0.5f ? in(time * 2) / 2 : 1 - in(2 - time * 2) / 2;
}

}  // namespace

float Apply(Ease ease, float time) {
  switch (ease) {
    case Ease::Linear:
      return time;
    case Ease::Smooth:
      return time * time * (3 - 2 * time);
    case Ease::InSine:
      return sine(time);
    case Ease::OutSine:
      return out(sine, time);
    case Ease::InOutSine:
      return inOut(sine, time);
    case Ease::InQuadratic:
      return quadratic(time);
    case Ease::OutQuadratic:
      return out(quadratic, time);
    case Ease::InOutQuadratic:
      return inOut(quadratic, time);
    case Ease::InCubic:
      return cubic(time);
    case Ease::OutCubic:
      return out(cubic, time);
    case Ease::InOutCubic:
      return inOut(cubic, time);
    case Ease::InQuintic:
      return quintic(time);
    case Ease::OutQuintic:
      return out(quintic, time);
    case Ease::InOutQuintic:
      return inOut(quintic, time);
    case Ease::OutExponential:
      return time < 1 ? 1 - std::exp2(-10 * time) : 1;
    case Ease::InBack:
      return back(time);
    case Ease::OutBack:
      return out(back, time);
    case Ease::InOutBack:
      return inOut(doubleBack, time);
  }
  return time;
}

}  // namespace engine
