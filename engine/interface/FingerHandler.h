#pragma once

#include "engine/interface/Pointer.h"

namespace engine {

/// Helps a finger that misses its target by a little. For parents of targets that are smaller than a fingertip.
struct FingerHandler {
  virtual ~FingerHandler() = default;
  /// May replace finger.Hit by the target that the user probably means.
  virtual void OnFingerAimed(Pointer& finger) = 0;
};

}  // namespace engine
