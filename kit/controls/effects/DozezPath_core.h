#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

/// A waypoint of a path.
class DozezPathWaypoint_core : public engine::Component {};

/// A path through the waypoints on its node and below it, in their order.
class DozezPath_core : public engine::Component {
public:
  /// How the waypoints are connected. For CubicBezier, the waypoints are an anchor, two control points, an anchor, and
  /// so on.
  enum class PathType { Linear, CatmullRom, CubicBezier };

  PathType Type = PathType::CatmullRom;

  /// Returns `resolution` points of the path in the world, at equal distances. The beginning is included, the end
  /// isn't.
  std::vector<glm::vec3> GeneratePath(int resolution) const;
};

}  // namespace game
