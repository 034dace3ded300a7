#include "game/gameplay/board/map/Outlines.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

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

float DistanceBetween(const BoardOutlines& area, const engine::Rect& thing) {
  if (Contains(area, thing.Center())) return 0;
  float least = std::numeric_limits<float>::max();
  for (const auto& outline : area) {
    for (const glm::vec2& point : outline) {
      const glm::vec2 way = point - glm::clamp(point, thing.Min, thing.Max());
      least = std::min(least, glm::dot(way, way));
    }
  }
  return std::sqrt(least);
}

}  // namespace game
