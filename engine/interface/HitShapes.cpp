/*
 * Answers which enabled shapes a ray, a point or a sphere meets, by asking each shape in turn.
 */
#include "engine/interface/HitShapes.h"

#include <algorithm>
#include <utility>

#include "engine/graphics/Camera.h"
#include "engine/interface/HitShape.h"

namespace engine {

namespace {

/// Where a ray along the z axis begins, in front of all shapes.
constexpr float Front = -10'000;

}  // namespace

std::vector<HitShape*> HitShapes::On(const Ray& ray) const {
  std::vector<std::pair<float, HitShape*>> met;
  // Goes backwards, and the sort below is stable, so that at equal distances the shape enabled
  // last stays first.
  for (auto shape = shapes.rbegin(); shape != shapes.rend(); ++shape) {
    if (const auto distance = (*shape)->Meet(ray)) met.emplace_back(*distance, *shape);
  }
  std::ranges::stable_sort(met, {}, &std::pair<float, HitShape*>::first);
  std::vector<HitShape*> result;
  for (const auto& [distance, shape] : met) result.push_back(shape);
  return result;
}

std::vector<HitShape*> HitShapes::At(const glm::vec2& point) const {
  // The direction has length 1, so a shape at z = 5 is met at a distance of 10005.
  return On({{point, Front}, {0, 0, 1}});
}

std::vector<HitShape*> HitShapes::Within(const glm::vec3& center, float radius) const {
  std::vector<HitShape*> result;
  for (HitShape* shape : shapes) {
    // Shapes that just touch the sphere count. The result keeps the order of enabling and isn't
    // sorted by distance.
    if (shape->DistanceTo(center) <= radius) result.push_back(shape);
  }
  return result;
}

}  // namespace engine
