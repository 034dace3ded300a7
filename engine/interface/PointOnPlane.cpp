#include "engine/interface/PointOnPlane.h"

#include <glm/mat3x3.hpp>

namespace engine {

std::optional<glm::vec2> PointOnPlane(const glm::mat4& planeToClip, const glm::vec2& clip) {
  const auto withoutDepth = [](const glm::vec4& column) { return glm::vec3(column.x, column.y, column.w); };
  const glm::mat3 toScreen(withoutDepth(planeToClip[0]), withoutDepth(planeToClip[1]), withoutDepth(planeToClip[3]));
  if (glm::determinant(toScreen) == 0) return std::nullopt;
  const glm::vec3 point = glm::inverse(toScreen) * glm::vec3(clip, 1);
  if (!(point.z > 0)) return std::nullopt;
  return glm::vec2(point) / point.z;
}

}  // namespace engine
