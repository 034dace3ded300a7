#pragma once

#include <glm/vec2.hpp>

namespace engine {

/// An axis-aligned rectangle; y points upwards.
struct Rect {
  glm::vec2 Min{0};
  glm::vec2 Size{0};

  glm::vec2 Max() const { return Min + Size; }
  glm::vec2 Center() const { return Min + Size * 0.5f; }
  /// Whether the point lies in the rectangle. The left and bottom edges belong to it, the right and top ones don't.
  bool Contains(const glm::vec2& point) const {
    return point.x >= Min.x && point.y >= Min.y && point.x < Max().x && point.y < Max().y;
  }
  friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace engine
