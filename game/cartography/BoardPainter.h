#pragma once

#include <glm/vec2.hpp>

#include "engine/graphics/TileSource.h"

namespace game {

/// A picture that lies on a board. Whoever shows it puts its upper left corner there, with `Sharpness` pixels of its
/// sharpest level to a board unit.
class BoardPainter : public engine::TileSource {
public:
  static constexpr int Sharpness = 192;

  /// In board units, as all that follows.
  const glm::vec2& UpperLeft() const { return upperLeft; }
  const glm::vec2& Extent() const { return extent; }

  glm::ivec2 Size() const override { return glm::ivec2(extent * static_cast<float>(Sharpness)); }
  int LevelCount() const override { return 5; }
  engine::Image Paint(int level, const glm::ivec2& corner, const glm::ivec2& size) const override;

  /// Any part at any size.
  virtual engine::Image PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const = 0;

protected:
  BoardPainter(const glm::vec2& upperLeft, const glm::vec2& extent) : upperLeft(upperLeft), extent(extent) {}

private:
  glm::vec2 upperLeft;
  glm::vec2 extent;
};

}  // namespace game
