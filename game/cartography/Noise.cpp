/*
 * Turns positions and seeds into repeatable random values. A hash of the grid point drives
 * everything: RandomAt scales it to a number, and hillsAt uses it to choose slopes for Perlin
 * noise. Noise evaluates this directly, while SoftNoises looks it up in a table that is filled
 * once, at the first call. Changing a constant of the hash changes every pattern and so the look
 * of the maps.
 */
#include "game/cartography/Noise.h"

#include <array>
#include <cmath>
#include <vector>

namespace game {
namespace {

// Works on unsigned numbers, whose overflow is well defined, so negative coordinates are fine. The
// shifts carry high bits down and the products carry low bits up; callers use the upper bits of
// the result.
uint32_t hashOf(int x, int y, uint32_t seed) {
  uint32_t bits = static_cast<uint32_t>(x) * 0x8da6b343u ^ static_cast<uint32_t>(y) * 0xd8163841u ^ seed * 0xcb1ab31fu;
  bits = (bits ^ bits >> 15) * 0x2c1b3c6du;
  bits = (bits ^ bits >> 12) * 0x297a2d39u;
  return bits ^ bits >> 15;
}

/// Rounds down. Faster than std::floor on processors without an instruction for it.
int floorOf(float value) {
  const int whole = static_cast<int>(value);
  // The conversion cuts towards 0, so negative fractions need one less: -1.5 becomes -1 and then
  // -2, while -2 stays.
  return whole - (value < static_cast<float>(whole) ? 1 : 0);
}

/// The gradients for Perlin noise, evenly spread over all directions.
const std::array<glm::vec2, 64> slopes = [] {
  std::array<glm::vec2, 64> all{};
  for (size_t i = 0; i < all.size(); ++i) {
    const float angle = static_cast<float>(i) * 6.2831853f / all.size();
    // Unit slopes would keep the noise within about 0.71 of 0; the factor stretches it to roughly
    // -1 to 1.
    all[i] = glm::vec2(std::cos(angle), std::sin(angle)) * 1.55f;
  }
  return all;
}();

template <typename Hash>
float hillsAt(const glm::vec2& point, Hash hash) {
  const int column = floorOf(point.x);
  const int row = floorOf(point.y);
  const float x = point.x - static_cast<float>(column);
  const float y = point.y - static_cast<float>(row);
  const auto hill = [&](int dx, int dy) {
    // The upper 6 bits give an index from 0 to 63, which must match the size of `slopes`.
    const glm::vec2& slope = slopes[hash(column + dx, row + dy) >> 26];
    return slope.x * (x - static_cast<float>(dx)) + slope.y * (y - static_cast<float>(dy));
  };
  // This curve has no slope and no curvature at 0 and 1, so neighbouring cells join without
  // visible creases.
  const float across = x * x * x * (x * (x * 6 - 15) + 10);
  const float up = y * y * y * (y * (y * 6 - 15) + 10);
  const float lower = hill(0, 0) + (hill(1, 0) - hill(0, 0)) * across;
  const float upper = hill(0, 1) + (hill(1, 1) - hill(0, 1)) * across;
  return lower + (upper - lower) * up;
}

/// Two precomputed patterns of noise that repeat every 32 units without a seam.
class NoiseTable {
public:
  NoiseTable() : values(static_cast<size_t>(Side) * Side) {
    for (int y = 0; y < Side; ++y) {
      for (int x = 0; x < Side; ++x) {
        const glm::vec2 point = glm::vec2(x, y) / float{Density};
        const auto hillsOf = [&](uint32_t seed) {
          // The remainder makes the pattern close: the last column of cells has its right corners
          // at 32, which get the same slopes as 0.
          return hillsAt(point, [seed](int column, int row) { return hashOf(column % Period, row % Period, seed); });
        };
        values[y * Side + x] = {hillsOf(77), hillsOf(78)};
      }
    }
  }

  glm::vec2 At(const glm::vec2& point) const {
    const float x = point.x * Density;
    const float y = point.y * Density;
    const int column = floorOf(x);
    const int row = floorOf(y);
    // Wraps negative numbers too, as -1 & 255 is 255. This only works while Side is a power of
    // two.
    const int left = column & (Side - 1);
    const int right = (column + 1) & (Side - 1);
    const glm::vec2* lower = &values[static_cast<size_t>(row & (Side - 1)) * Side];
    const glm::vec2* upper = &values[static_cast<size_t>((row + 1) & (Side - 1)) * Side];
    const float across = x - static_cast<float>(column);
    const glm::vec2 below = lower[left] + (lower[right] - lower[left]) * across;
    const glm::vec2 above = upper[left] + (upper[right] - upper[left]) * across;
    return below + (above - below) * (y - static_cast<float>(row));
  }

private:
  static constexpr int Period = 32;
  static constexpr int Density = 8;
  static constexpr int Side = Period * Density;
  std::vector<glm::vec2> values;
};

}  // namespace

float RandomAt(const glm::ivec2& crossing, uint32_t seed) {
  // Keeps 24 bits, which a float holds exactly, so the result stays below 1.
  return static_cast<float>(hashOf(crossing.x, crossing.y, seed) >> 8) * 0x1p-24f;
}

float Noise(const glm::vec2& point, uint32_t seed) {
  return hillsAt(point, [seed](int x, int y) { return hashOf(x, y, seed); });
}

glm::vec2 SoftNoises(const glm::vec2& point, uint32_t seed) {
  static const NoiseTable table;
  // The seed only moves the point within the one shared pattern: seed 20 shifts it by (146.2,
  // 75.4), which equals (18.2, 11.4) after the repeats of 32 units.
  return table.At(point + glm::vec2(seed * 7.31f, seed * 3.77f));
}

}  // namespace game
