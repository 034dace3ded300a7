#pragma once

namespace engine {

/// The time of a scene. It moves once per frame, by what the program measured or a test asks for.
class Clock {
public:
  /// Seconds since the scene began.
  double Time() const { return time; }
  /// Seconds between the last frame and this one.
  double Delta() const { return delta; }
  /// Number of the frame, 0 before the first one.
  int Frame() const { return frame; }

  void Advance(double seconds) {
    delta = seconds;
    time += seconds;
    ++frame;
  }

private:
  double time = 0;
  double delta = 0;
  int frame = 0;
};

}  // namespace engine
