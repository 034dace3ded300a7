#pragma once

#include <glm/vec2.hpp>
#include <vector>

namespace game {

/// Points at equal distances of `spacing` along a chain of cubic Bézier curves. `curves` holds an anchor, two control
/// points, the next anchor, and so on. Colonists and the segments of drawn lines are placed on these points.
std::vector<glm::vec2> EvenlySpacedPoints(const std::vector<glm::vec2>& curves, float spacing, float resolution = 1);

}  // namespace game
