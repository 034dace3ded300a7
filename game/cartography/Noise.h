#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

// Chance that is the same in every run, so that neighbouring pieces of a picture fit.

namespace game {

/// A number for a crossing of a grid, from 0 to 1.
float RandomAt(const glm::ivec2& crossing, uint32_t seed);

/// Hills between -1 and 1, about one to a unit.
float Noise(const glm::vec2& point, uint32_t seed);

/// Much the same at a fraction of the cost, for what is blurred anyway. It comes again every 32 units.
float SoftNoise(const glm::vec2& point, uint32_t seed);

}  // namespace game
