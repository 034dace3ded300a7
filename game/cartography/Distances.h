#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "game/cartography/Field.h"

namespace game {

using Outline = std::vector<glm::vec2>;

/// Calls with each crossing of a grid that lies within outlines. Where one lies inside another, it is a hole.
void VisitWithin(const Field& grid, std::span<const Outline> outlines, const std::function<void(int, int)>& visit);

/// How far each crossing of a grid lies within outlines, negative outside, up to a reach.
Field DistancesWithin(std::span<const Outline> outlines, const Field& grid, float reach);

/// Lowers the values around a line to the distance from its bed, which is negative within the bed. `bend` is how far
/// its banks swing from a straight course.
void AddBed(Field& distances, std::span<const glm::vec2> line, float halfWidth, float reach, float bend = 0);

}  // namespace game
