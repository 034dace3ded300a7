#pragma once

#include <glm/vec2.hpp>

#include "engine/graphics/TileSource.h"

namespace game {

/// Paints a picture that covers a board, tile by tile. Its sharpest level has `Sharpness` pixels to a board unit.
class BoardPainter : public engine::TileSource {
public:
  static constexpr int Sharpness = 192;

  /// Where the picture's upper left corner lies on the board, in board units. Extent is its size in the same units.
  const glm::vec2& UpperLeft() const { return upperLeft; }
  const glm::vec2& Extent() const { return extent; }

  glm::ivec2 Size() const override { return glm::ivec2(extent * static_cast<float>(Sharpness)); }
  int LevelCount() const override { return 5; }
  engine::Image Paint(int level, const glm::ivec2& corner, const glm::ivec2& size) const override;

  /// Paints a part of the picture at any scale. `from` is the upper left corner of the part in board units, `size` its
  /// size in pixels.
  virtual engine::Image PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const = 0;

protected:
  BoardPainter(const glm::vec2& upperLeft, const glm::vec2& extent) : upperLeft(upperLeft), extent(extent) {}

private:
  glm::vec2 upperLeft;
  glm::vec2 extent;
};

}  // namespace game
