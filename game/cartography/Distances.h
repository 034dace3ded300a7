#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "game/cartography/Field.h"

namespace game {

using Outline = std::vector<glm::vec2>;

/// Calls `visit` with the column and row of each grid point inside the outlines. An outline inside another one is a
/// hole.
void VisitWithin(const Field& grid, std::span<const Outline> outlines, const std::function<void(int, int)>& visit);

/// The distance of each grid point from the nearest outline, at most `reach`. It is positive inside the outlines and
/// negative outside.
Field DistancesWithin(std::span<const Outline> outlines, const Field& grid, float reach);

/// Adds a river bed, or a line, to a field of distances: lowers the values around it to the distance from its bank,
/// which is negative inside. `bend` is how far the banks differ from a straight course, `reach` the greatest distance
/// that is computed.
void AddBed(Field& distances, std::span<const glm::vec2> line, float halfWidth, float reach, float bend = 0);

}  // namespace game
