#pragma once

#include <glm/mat4x4.hpp>

namespace engine {

/// Through what objects in the world are seen.
class View {
public:
  virtual ~View() = default;
  /// From the world to the screen, whose edges lie at -1 and 1.
  virtual glm::mat4 ToClip() const = 0;
};

}  // namespace engine
