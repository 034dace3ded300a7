#pragma once

#include <algorithm>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

namespace game {

/// The pixels of a part of a board, while it is painted. Points are in board units; row 0 is at the top.
class Canvas {
public:
  Canvas(const glm::vec2& upperLeft, float pixel, const glm::ivec2& size)
      : Pixel(pixel), Size(size), upperLeft(upperLeft), colors(static_cast<size_t>(size.x) * size.y) {}

  /// The side of a pixel in board units.
  const float Pixel;
  const glm::ivec2 Size;

  glm::vec2 PointAt(int x, int y) const {
    return upperLeft + glm::vec2(static_cast<float>(x) + 0.5f, -static_cast<float>(y) - 0.5f) * Pixel;
  }
  glm::vec2 Low() const { return upperLeft - glm::vec2(0, static_cast<float>(Size.y) * Pixel); }
  glm::vec2 High() const { return upperLeft + glm::vec2(static_cast<float>(Size.x) * Pixel, 0); }

  size_t Index(int x, int y) const { return static_cast<size_t>(y) * Size.x + x; }
  glm::vec3& operator()(int x, int y) { return colors[Index(x, y)]; }
  const glm::vec3& operator()(int x, int y) const { return colors[Index(x, y)]; }

  /// Calls `visit` with the column, the row and the point of each pixel that lies between two corners on the board.
  template <typename Visit>
  void VisitWithin(const glm::vec2& low, const glm::vec2& high, Visit visit) const {
    const glm::ivec2 from(std::max(0.0f, (low.x - upperLeft.x) / Pixel),
                          std::max(0.0f, (upperLeft.y - high.y) / Pixel));
    const glm::ivec2 to(std::min<float>(Size.x, (high.x - upperLeft.x) / Pixel + 1),
                        std::min<float>(Size.y, (upperLeft.y - low.y) / Pixel + 1));
    for (int y = from.y; y < to.y; ++y) {
      for (int x = from.x; x < to.x; ++x) visit(x, y, PointAt(x, y));
    }
  }

private:
  glm::vec2 upperLeft;
  std::vector<glm::vec3> colors;
};

/// The smoothstep function: 0 up to `from`, 1 beyond `to`, and a smooth curve in between.
inline float Smooth(float from, float to, float value) {
  const float part = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
  return part * part * (3 - 2 * part);
}

/// The share of a pixel that a shape covers, for smooth edges. `within` is how far the pixel's middle lies inside the
/// shape, negative outside; `pixel` is the side of a pixel in the same unit.
inline float Coverage(float within, float pixel) {
  return std::clamp(within / pixel + 0.5f, 0.0f, 1.0f);
}

constexpr glm::vec3 ColorOf(uint32_t hex) {
  return glm::vec3(hex >> 16 & 0xff, hex >> 8 & 0xff, hex & 0xff) / 255.0f;
}

/// The ink of coasts, outlines and letters.
const glm::vec3 Ink = ColorOf(0x4a2f1c);

}  // namespace game
