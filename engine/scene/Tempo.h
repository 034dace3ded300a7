#pragma once

namespace engine {

/// The speed of all motions and routines; 2 is twice as fast. Scene clocks don't change, so dragging and scrolling keep
/// their speed.
class Tempo {
public:
  static double Now() { return now; }
  static void Set(double tempo) { now = tempo; }

private:
  static inline double now = 1;
};

}  // namespace engine
