/*
 * The colour of water is built in layers: a cloudy mix of two sea tones, a paler tint that fades
 * away from the coast, and near the coast thin lines that run along it.
 */
#include "game/cartography/Sea.h"

#include <cmath>

#include "game/cartography/Noise.h"

namespace game {
namespace {

const glm::vec3 Line = ColorOf(0x3f6c74);

/// A line that follows the coast at the distance Offshore, in board units, as in engraved maps.
struct Ripple {
  float Offshore;
  float Strength;
};
constexpr Ripple Ripples[] = {{0.15f, 0.42f}, {0.34f, 0.3f}, {0.6f, 0.19f}, {0.95f, 0.1f}};
constexpr float RippleWidth = 0.022f;

}  // namespace

glm::vec3 SeaColorAt(const Climate& climate, const glm::vec2& point, float offshore, float pixel) {
  const float clouds = SoftNoise(point * 0.22f, 20) * 0.7f + SoftNoise(point * 0.6f, 21) * 0.4f;
  glm::vec3 color = glm::mix(climate.Sea, climate.Deep, Smooth(-0.5f, 1.1f, clouds + offshore * 0.22f));
  color = glm::mix(color, climate.Shallow, 0.9f * std::exp(-std::max(0.0f, offshore + clouds * 0.15f) * 1.5f));
  // The last ripple lies at 0.95, so farther out the loop is spared.
  if (offshore > 1.2f) return color;
  const float drawn = offshore + SoftNoise(point * 1.7f, 22) * 0.04f;
  for (const Ripple& ripple : Ripples) {
    const float off = std::abs(drawn - ripple.Offshore);
    const float width = std::max(RippleWidth, pixel);
    // A line is at least one pixel wide and gets paler in exchange: with pixels of 0.044 it is
    // drawn twice as wide at half the strength.
    color = glm::mix(color, Line, ripple.Strength * Coverage(width / 2 - off, pixel) * (RippleWidth / width));
  }
  return color;
}

}  // namespace game
