#include "game/gameplay/board/map/Outlines.h"

namespace game {

bool Contains(const BoardOutlines& area, const glm::vec2& point) {
  bool isInside = false;
  for (const auto& outline : area) {
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
      const glm::vec2& from = outline[j];
      const glm::vec2& to = outline[i];
      if ((from.y > point.y) == (to.y > point.y)) continue;
      if (point.x < from.x + (to.x - from.x) * (point.y - from.y) / (to.y - from.y)) isInside = !isInside;
    }
  }
  return isInside;
}

}  // namespace game
