#pragma once

#include "game/cartography/Canvas.h"
#include "game/cartography/Climate.h"

namespace game {

/// The colour of the water at a point. `offshore` is its distance from the coast, `pixel` the side of a pixel, both in
/// board units.
glm::vec3 SeaColorAt(const Climate& climate, const glm::vec2& point, float offshore, float pixel);

}  // namespace game
