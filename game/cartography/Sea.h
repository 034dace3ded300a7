#pragma once

#include "game/cartography/Canvas.h"

namespace game {

/// The colour of the water at a point that lies so far from the coast.
glm::vec3 SeaColorAt(const glm::vec2& point, float offshore, float pixel);

}  // namespace game
