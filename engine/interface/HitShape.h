#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

struct Ray;

/// Something in the world that pointers meet, whatever is seen of it.
class HitShape : public Component {
public:
  /// How far away the ray meets it first.
  std::optional<float> Meet(const Ray& ray) const;
  /// From that point of the world to the nearest one of the shape.
  float DistanceTo(const glm::vec3& point) const;

protected:
  /// All in the space of the node. The answer counts directions, whatever their length.
  virtual std::optional<float> meet(const glm::vec3& origin, const glm::vec3& direction) const = 0;
  virtual glm::vec3 nearest(const glm::vec3& point) const = 0;
  void OnEnabled() override;
  void OnDisabled() override;
};

/// A body with straight sides, or a flat rectangle.
class BoxShape : public HitShape {
public:
  glm::vec3 Center{0};
  glm::vec3 Size{1};

protected:
  std::optional<float> meet(const glm::vec3& origin, const glm::vec3& direction) const override;
  glm::vec3 nearest(const glm::vec3& point) const override;
};

/// A flat area within these corners.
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
