#include "game/catalogue/boards/BoardCurve.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <span>

namespace game {
namespace {

glm::vec2 pointOn(std::span<const glm::vec2, 4> curve, float t) {
  t = std::clamp(t, 0.f, 1.f);
  const auto quadratic = [t](glm::vec2 a, glm::vec2 b, glm::vec2 c) {
    return glm::mix(glm::mix(a, b, t), glm::mix(b, c, t), t);
  };
  return glm::mix(quadratic(curve[0], curve[1], curve[2]), quadratic(curve[1], curve[2], curve[3]), t);
}

int stepsFor(std::span<const glm::vec2, 4> curve, float resolution) {
  const auto net =
      glm::distance(curve[0], curve[1]) + glm::distance(curve[1], curve[2]) + glm::distance(curve[2], curve[3]);
  return static_cast<int>(std::ceil((glm::distance(curve[0], curve[3]) + net / 2) * resolution * 10));
}

}  // namespace

std::vector<glm::vec2> EvenlySpacedPoints(const std::vector<glm::vec2>& curves, float spacing, float resolution) {
  if (curves.empty()) return {};
  std::vector<glm::vec2> points{curves[0]};
  auto previous = curves[0];
  float walked = 0;
  for (size_t first = 0; first + 3 < curves.size(); first += 3) {
    const std::span<const glm::vec2, 4> curve(&curves[first], 4);
    const auto step = 1.f / static_cast<float>(stepsFor(curve, resolution));
    for (float t = 0; t <= 1;) {
      t += step;
      const auto point = pointOn(curve, t);
      walked += glm::distance(previous, point);
      while (walked >= spacing) {
        walked -= spacing;
        const auto back = previous - point;
        const auto length = glm::length(back);
        previous = length > 1e-5f ? point + back / length * walked : point;
        points.push_back(previous);
      }
      previous = point;
    }
  }
  return points;
}

}  // namespace game
