/*
 * Tests shapes against rays and points. The base class converts between the world and the node's
 * coordinates, so meet and nearest of the box and the polygon work on unrotated, unscaled shapes.
 * A shape can be found through HitShapes only while it is enabled.
 */
#include "engine/interface/HitShape.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <limits>

#include "engine/graphics/Camera.h"
#include "engine/interface/HitShapes.h"
#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"

namespace engine {

std::optional<float> HitShape::Meet(const Ray& ray) const {
  // A node with a scale of 0 has no inverse matrix, so it can't be hit.
  if (glm::determinant(GetTransform().ToWorld()) == 0) return std::nullopt;
  const glm::mat4 fromWorld = glm::inverse(GetTransform().ToWorld());
  // The direction isn't normalized after the conversion, so the result stays a multiple of the
  // world's direction. In a node scaled by 2, a direction of length 1 becomes 0.5 long, and a hit
  // 3 local units away gives 3 / 0.5 = 6.
  return meet(fromWorld * glm::vec4(ray.Origin, 1), fromWorld * glm::vec4(ray.Direction, 0));
}

float HitShape::DistanceTo(const glm::vec3& point) const {
  return glm::distance(point, GetTransform().PointToWorld(nearest(GetTransform().PointFromWorld(point))));
}

void HitShape::OnEnabled() {
  GetScene().Service<HitShapes>().Add(*this);
  GetScene().Service<Pointers>();
}

void HitShape::OnDisabled() {
  GetScene().Service<HitShapes>().Remove(*this);
}

std::optional<float> BoxShape::meet(const glm::vec3& origin, const glm::vec3& direction) const {
  // Keeps the stretch of the ray that lies between the faces on all axes so far. Starting at 0
  // yields 0 for an origin within the box and drops boxes behind the ray, whose `leaves` is
  // negative.
  float enters = 0;
  float leaves = std::numeric_limits<float>::max();
  const glm::vec3 low = Center - Size * 0.5f - origin;
  const glm::vec3 high = Center + Size * 0.5f - origin;
  for (int axis = 0; axis < 3; ++axis) {
    // A ray parallel to these faces never crosses them, and dividing by 0 must be avoided. It can
    // hit only if its origin lies between them.
    if (direction[axis] == 0) {
      if (low[axis] > 0 || high[axis] < 0) return std::nullopt;
      continue;
    }
    const float first = low[axis] / direction[axis];
    const float second = high[axis] / direction[axis];
    enters = std::max(enters, std::min(first, second));
    leaves = std::min(leaves, std::max(first, second));
  }
  // Equality counts as a hit; otherwise a box with a size of 0 along one axis could not be met.
  return enters <= leaves ? std::optional(enters) : std::nullopt;
}

glm::vec3 BoxShape::nearest(const glm::vec3& point) const {
  return glm::clamp(point, Center - Size * 0.5f, Center + Size * 0.5f);
}

std::optional<float> PolygonShape::meet(const glm::vec3& origin, const glm::vec3& direction) const {
  if (direction.z == 0) return std::nullopt;
  // The polygon lies in the plane z = 0 of its node. A negative distance means that the plane is
  // behind the origin.
  const float distance = -origin.z / direction.z;
  return distance >= 0 && contains(origin + direction * distance) ? std::optional(distance) : std::nullopt;
}

glm::vec3 PolygonShape::nearest(const glm::vec3& point) const {
  const glm::vec2 flat = point;
  if (Corners.empty() || contains(flat)) return {flat, 0};
  glm::vec2 best = Corners.front();
  // Beginning with the last corner includes the side that closes the polygon.
  glm::vec2 before = Corners.back();
  for (const glm::vec2& corner : Corners) {
    const glm::vec2 side = corner - before;
    // The lower bound prevents 0 / 0 where two successive corners coincide.
    const float length = std::max(glm::dot(side, side), 1e-12f);
    const glm::vec2 candidate = before + side * std::clamp(glm::dot(flat - before, side) / length, 0.f, 1.f);
    if (glm::distance(flat, candidate) < glm::distance(flat, best)) best = candidate;
    before = corner;
  }
  return {best, 0};
}

/// Whether the point lies inside: a line from such a point to the right crosses an odd number of sides.
bool PolygonShape::contains(const glm::vec2& point) const {
  bool inside = false;
  if (Corners.empty()) return inside;
  glm::vec2 before = Corners.back();
  for (const glm::vec2& corner : Corners) {
    // Level sides fail this test, so the division below never gets a 0. In a square from (0, 0) to
    // (2, 2), the point (1, 1) lies left of the crossing at x = 2 but not of the one at x = 0: one
    // crossing, so inside.
    if ((corner.y > point.y) != (before.y > point.y)) {
      const float crossing = corner.x + (before.x - corner.x) * (point.y - corner.y) / (before.y - corner.y);
      if (point.x < crossing) inside = !inside;
    }
    before = corner;
  }
  return inside;
}

}  // namespace engine
