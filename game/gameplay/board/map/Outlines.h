#pragma once

#include <glm/vec2.hpp>

#include "game/rules/maps/BoardFile.h"

namespace game {

/// Whether a point of the board lies in an area.
bool Contains(const BoardOutlines& area, const glm::vec2& point);

}  // namespace game
