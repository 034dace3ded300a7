#pragma once

#include <glm/mat4x4.hpp>
#include <optional>

namespace engine {

/// The point of a plane that is visible at a point of the screen, given in clip coordinates. Nullopt if the plane is
/// seen exactly from its edge, or lies behind the camera there.
std::optional<glm::vec2> PointOnPlane(const glm::mat4& planeToClip, const glm::vec2& clip);

}  // namespace engine
