#pragma once

#include <glm/mat4x4.hpp>

namespace engine {

/// Maps the world to the screen, like a camera.
class View {
public:
  virtual ~View() = default;
  /// The matrix from the world to clip coordinates.
  virtual glm::mat4 ToClip() const = 0;
};

}  // namespace engine
