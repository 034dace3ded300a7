#pragma once

#include <glm/vec3.hpp>
#include <vector>

namespace game {

class ICameraLocker_core;

/// The camera over the board.
class ICameraControllerBase {
public:
  virtual ~ICameraControllerBase() = default;

  virtual void InjectCameraLocker(ICameraLocker_core& /*locker*/) {}
  /// Moves so that all of them are seen beside the windows. The factor leaves room around them.
  virtual void MoveClearViewToTransformList(const std::vector<glm::vec3>& /*positions*/, float /*sizeFactor*/) {}
};

}  // namespace game
