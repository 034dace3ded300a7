#include "game/cartography/BoardPainter.h"

namespace game {

engine::Image BoardPainter::Paint(int level, const glm::ivec2& corner, const glm::ivec2& size) const {
  const float pixelsPerUnit = static_cast<float>(Sharpness) / static_cast<float>(1 << level);
  return PaintPart(upperLeft + glm::vec2(corner.x, -corner.y) / pixelsPerUnit, pixelsPerUnit, size);
}

}  // namespace game
