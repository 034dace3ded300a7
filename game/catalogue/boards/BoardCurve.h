#pragma once

#include <glm/vec2.hpp>
#include <vector>

namespace game {

/// Points every `spacing` units along cubic curves that are given one after the other: an anchor, two controls, an
/// anchor, and so on. Colonists and the pieces of a drawn line stand on such points.
std::vector<glm::vec2> EvenlySpacedPoints(const std::vector<glm::vec2>& curves, float spacing, float resolution = 1);

}  // namespace game
