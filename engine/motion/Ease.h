#pragma once

namespace engine {

/// How a motion spreads over its time. In starts slowly, Out ends slowly; Back overshoots.
enum class Ease {
  Linear,
  /// Slow at both ends: 3t² - 2t³.
  Smooth,
  InSine,
  OutSine,
  InOutSine,
  InQuadratic,
  OutQuadratic,
  InOutQuadratic,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuintic,
  OutQuintic,
  InOutQuintic,
  OutExponential,
  InBack,
  OutBack,
  InOutBack,
};

/// The part of the way that is done after this part of the time. `time` is from 0 to 1; the result may overshoot these
/// bounds for the Back curves.
float Apply(Ease ease, float time);

}  // namespace engine
