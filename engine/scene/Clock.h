#pragma once

#include <algorithm>

namespace engine {

/// The time of a scene. The clock advances once per frame, by the measured time or by what a test passes.
class Clock {
public:
  /// Seconds since the scene began. Only a part of a very long frame counts, so that motions don't jump.
  double Time() const { return time; }
  /// Seconds since the scene began, with slow frames in full: for how quickly the user presses, and how long he holds.
  double RealTime() const { return realTime; }
  /// Seconds between the last frame and this one.
  double Delta() const { return delta; }
  /// Delta, smoothed over several frames, so that movements which the user steers don't jerk after a single slow frame.
  /// In seconds.
  double SmoothDelta() const { return smoothDelta; }
  /// Number of the frame, 0 before the first one.
  int Frame() const { return frame; }

  /// Whether the clock has reached this time, in seconds. Sums of frame times are not exact, so a microsecond less is
  /// enough.
  bool HasReached(double moment) const { return IsReached(time, moment); }
  static bool IsReached(double time, double moment) { return time > moment - 1e-6; }

  /// The real seconds are at least as many as the others.
  void Advance(double seconds, double realSeconds = 0) {
    delta = seconds;
    realTime += std::max(seconds, realSeconds);
    smoothDelta += (seconds - smoothDelta) * (frame == 0 ? 1 : 0.2);
    time += seconds;
    ++frame;
  }

private:
  double time = 0;
  double realTime = 0;
  double delta = 0;
  double smoothDelta = 0;
  int frame = 0;
};

}  // namespace engine
