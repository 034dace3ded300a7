#pragma once

#include <glm/mat4x4.hpp>
#include <optional>

namespace engine {

/// The point of a plane that is seen at a place of the screen, whose edges lie at -1 and 1. Nothing when the plane is
/// seen from its edge or lies behind the eye there.
std::optional<glm::vec2> PointOnPlane(const glm::mat4& planeToClip, const glm::vec2& clip);

}  // namespace engine
