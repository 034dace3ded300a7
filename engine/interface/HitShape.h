#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

struct Ray;

/// An invisible shape in the world that takes hits.
class HitShape : public Component {
public:
  /// The distance at which the ray hits the shape first; nullopt if it misses.
  std::optional<float> Meet(const Ray& ray) const;
  /// The distance from a point in the world to the shape.
  float DistanceTo(const glm::vec3& point) const;

protected:
  /// Returns where the ray hits the shape first, in the coordinates of the node; nullopt if it misses. The result is a
  /// multiple of `direction`, whose length may differ from 1.
  virtual std::optional<float> meet(const glm::vec3& origin, const glm::vec3& direction) const = 0;
  virtual glm::vec3 nearest(const glm::vec3& point) const = 0;
  void OnEnabled() override;
  void OnDisabled() override;
};

/// A box, or a flat rectangle.
class BoxShape : public HitShape {
public:
  glm::vec3 Center{0};
  glm::vec3 Size{1};

protected:
  std::optional<float> meet(const glm::vec3& origin, const glm::vec3& direction) const override;
  glm::vec3 nearest(const glm::vec3& point) const override;
};

/// A flat polygon.
class PolygonShape : public HitShape {
public:
  std::vector<glm::vec2> Corners;

protected:
  std::optional<float> meet(const glm::vec3& origin, const glm::vec3& direction) const override;
  glm::vec3 nearest(const glm::vec3& point) const override;

private:
  bool contains(const glm::vec2& point) const;
};

}  // namespace engine
