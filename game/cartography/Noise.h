#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

// Random patterns that depend only on the place and the seed, so that neighbouring tiles of a picture fit.

namespace game {

/// A random number from 0 to 1 for a grid point.
float RandomAt(const glm::ivec2& crossing, uint32_t seed);

/// Perlin noise between -1 and 1, with about one hill to a unit.
float Noise(const glm::vec2& point, uint32_t seed);

/// Two independent values of noise at a fraction of the cost of Noise, but less exact. The pattern repeats every 32
/// units.
glm::vec2 SoftNoises(const glm::vec2& point, uint32_t seed);
inline float SoftNoise(const glm::vec2& point, uint32_t seed) {
  return SoftNoises(point, seed).x;
}

}  // namespace game
