#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

// Chance that is the same in every run, so that neighbouring pieces of a picture fit.

namespace game {

/// A number for a crossing of a grid, from 0 to 1.
float RandomAt(const glm::ivec2& crossing, uint32_t seed);

/// Hills between -1 and 1, about one to a unit.
float Noise(const glm::vec2& point, uint32_t seed);

/// Two such landscapes at a fraction of the cost, for what is blurred anyway. They come again every 32 units.
glm::vec2 SoftNoises(const glm::vec2& point, uint32_t seed);
inline float SoftNoise(const glm::vec2& point, uint32_t seed) {
  return SoftNoises(point, seed).x;
}

}  // namespace game
