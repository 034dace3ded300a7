/*
 * Computes the clip area of an element from its rectangle and padding.
 */
#include "engine/interface/RectangleMask.h"

namespace engine {

void RectangleMask::SetPadding(const glm::vec4& value) {
  if (padding == value) return;
  padding = value;
  GetScene().MarkChanged();
}

Rect RectangleMask::Area() const {
  const Rect rect = GetRectangle().LocalRect();
  // A width of 100 with paddings of 10 and 20 leaves 70.
  return {rect.Min + glm::vec2(padding.x, padding.y),
          rect.Size - glm::vec2(padding.x + padding.z, padding.y + padding.w)};
}

}  // namespace engine
