#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

namespace engine {

class HitShape;
struct Ray;

/// All hit shapes of a scene: scene.Service<HitShapes>().
class HitShapes {
public:
  void Add(HitShape& shape) { shapes.push_back(&shape); }
  void Remove(HitShape& shape) { std::erase(shapes, &shape); }

  /// The shapes that the ray hits, the nearest first. At equal distances, the one that was enabled last comes first.
  std::vector<HitShape*> On(const Ray& ray) const;
  /// The shapes at a point of the world's x-y plane, at any depth.
  std::vector<HitShape*> At(const glm::vec2& point) const;
  /// The shapes that reach into a sphere.
  std::vector<HitShape*> Within(const glm::vec3& center, float radius) const;

private:
  /// The enabled shapes, in the order in which they were enabled.
  std::vector<HitShape*> shapes;
};

}  // namespace engine
