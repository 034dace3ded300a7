#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Event.h"

namespace engine {

/// The picture that the interface fills, in pixels from its lower-left corner: scene.Service<Screen>(). The window sets
/// its size.
class Screen {
public:
  const glm::vec2& Size() const { return size; }
  void SetSize(const glm::vec2& value) {
    if (size == value) return;
    size = value;
    Resized();
  }
  Event<void()> Resized;

private:
  glm::vec2 size{1280, 720};
};

}  // namespace engine
