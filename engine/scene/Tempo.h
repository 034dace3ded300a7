#pragma once

namespace engine {

/// How fast motions run and routines wait: twice as fast at 2. The clock goes on as ever, and with it all that people
/// do with their hands.
class Tempo {
public:
  static double Now() { return now; }
  static void Set(double tempo) { now = tempo; }

private:
  static inline double now = 1;
};

}  // namespace engine
