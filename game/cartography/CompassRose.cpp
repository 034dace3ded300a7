#include "game/cartography/CompassRose.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace game {
namespace {

constexpr float SmallestRose = 1.6f;
constexpr float LargestRose = 3.4f;
constexpr float Strength = 0.6f;

const glm::vec3 Light = ColorOf(0xe9ead2);
const glm::vec3 Dark = ColorOf(0x3d666d);

/// A layer of the rose: four rays at right angles. Length and Notch are shares of the radius; Turn is the angle of the
/// first ray as a share of a quarter turn. Layers are listed from the lowest up.
struct Rays {
  float Length;
  float Notch;
  float Turn;
};
constexpr std::array<Rays, 4> Layers{
    {{0.55f, 0.16f, 0.25f}, {0.55f, 0.16f, 0.75f}, {0.7f, 0.17f, 0.5f}, {1, 0.17f, 0}}};
constexpr float Rings[] = {0.36f, 0.4f, 0.78f};
constexpr float RingWidth = 0.012f;

}  // namespace

CompassRose::CompassRose(const Survey& survey) {
  const glm::vec2& mapSize = survey.MapSize;
  const auto isFree = [&](const glm::vec2& point) {
    return survey.Coast.At(point) < -0.4f && survey.Calm.At(point) <= 0;
  };
  const glm::vec2 edge = mapSize * 0.5f - SmallestRose;
  for (float x = -edge.x; x <= edge.x; x += 0.5f) {
    for (float y = -edge.y; y <= edge.y; y += 0.5f) {
      const glm::vec2 candidate(x, y);
      const float room =
          std::min({LargestRose, mapSize.x / 2 - std::abs(x) - 0.5f, mapSize.y / 2 - std::abs(y) - 0.5f});
      float reach = 0;
      const auto isRingFree = [&] {
        for (int i = 0; i < 16; ++i) {
          const float angle = static_cast<float>(i) * glm::pi<float>() / 8;
          if (!isFree(candidate + reach * glm::vec2(std::cos(angle), std::sin(angle)))) return false;
        }
        return true;
      };
      while (reach < room && isRingFree()) reach += 0.3f;
      if (reach <= std::max(radius, SmallestRose)) continue;
      radius = reach;
      middle = candidate;
    }
  }
  radius = std::max(0.0f, radius - 0.5f);
}

void CompassRose::Paint(Canvas& canvas) const {
  if (radius <= 0) return;
  const float pixel = canvas.Pixel / radius;
  canvas.VisitWithin(middle - radius * 1.1f, middle + radius * 1.1f, [&](int x, int y, const glm::vec2& point) {
    const glm::vec2 at = (point - middle) / radius;
    const float distance = glm::length(at);
    if (distance > 1.05f) return;
    glm::vec3& color = canvas(x, y);
    for (const float ring : Rings) {
      color = glm::mix(color, Dark, Strength * 0.8f * Coverage(RingWidth / 2 - std::abs(distance - ring), pixel));
    }
    const float quarters = std::atan2(at.y, at.x) / glm::half_pi<float>();
    for (const Rays& rays : Layers) {
      const float turned = quarters - rays.Turn;
      const float beside = (turned - std::round(turned)) * glm::half_pi<float>();
      const glm::vec2 along(distance * std::cos(beside), distance * std::abs(std::sin(beside)));
      // The edge of a ray, from the tip to the notch between this ray and the next one.
      const glm::vec2 side = glm::vec2(rays.Notch) * glm::one_over_root_two<float>() - glm::vec2(rays.Length, 0);
      const float within = (along.y * side.x - (along.x - rays.Length) * side.y) / glm::length(side);
      const float cover = Coverage(within, pixel);
      const glm::vec3 half = beside > 0 ? Light : Dark;
      const float outline = Coverage(0.012f - within, pixel);
      color = glm::mix(color, glm::mix(half, Dark, outline), cover * Strength);
    }
  });
}

}  // namespace game
