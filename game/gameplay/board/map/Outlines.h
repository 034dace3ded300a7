#pragma once

#include <glm/vec2.hpp>

#include "engine/graphics/Rect.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

/// Whether a point of the board lies in an area.
bool Contains(const BoardOutlines& area, const glm::vec2& point);
/// Between an area and something that lies on the board. 0 where they touch.
float DistanceBetween(const BoardOutlines& area, const engine::Rect& thing);

}  // namespace game
