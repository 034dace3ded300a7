#pragma once

#include <glm/vec2.hpp>

namespace engine {

/// An area with sides parallel to the axes, y upwards.
struct Rect {
  glm::vec2 Min{0};
  glm::vec2 Size{0};

  glm::vec2 Max() const { return Min + Size; }
  glm::vec2 Center() const { return Min + Size * 0.5f; }
  /// The left and bottom edge belong to it, the right and top one do not.
  bool Contains(const glm::vec2& point) const {
    return point.x >= Min.x && point.y >= Min.y && point.x < Max().x && point.y < Max().y;
  }
  friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace engine
