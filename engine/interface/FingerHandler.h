#pragma once

#include "engine/interface/Pointer.h"

namespace engine {

/// Stands above what is smaller than a fingertip, which covers more than the point that it touches.
struct FingerHandler {
  virtual ~FingerHandler() = default;
  /// May put what is meant in the place of the hit.
  virtual void OnFingerAimed(Pointer& finger) = 0;
};

}  // namespace engine
