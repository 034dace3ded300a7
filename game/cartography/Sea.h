#pragma once

#include "game/cartography/Canvas.h"
#include "game/cartography/Climate.h"

namespace game {

/// The colour of the water at a point that lies so far from the coast.
glm::vec3 SeaColorAt(const Climate& climate, const glm::vec2& point, float offshore, float pixel);

}  // namespace game
