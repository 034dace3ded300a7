#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

namespace engine {

class HitShape;
struct Ray;

/// The shapes of a scene that pointers meet: scene.Service<HitShapes>().
class HitShapes {
public:
  void Add(HitShape& shape) { shapes.push_back(&shape); }
  void Remove(HitShape& shape) { std::erase(shapes, &shape); }

  /// The nearest one first. Of those at the same distance, the one that was enabled last.
  std::vector<HitShape*> On(const Ray& ray) const;
  /// Those over a point of the world's plane, at whatever depth.
  std::vector<HitShape*> At(const glm::vec2& point) const;
  /// Those that reach into a ball.
  std::vector<HitShape*> Within(const glm::vec3& center, float radius) const;

private:
  /// In the order in which they were enabled.
  std::vector<HitShape*> shapes;
};

}  // namespace engine
