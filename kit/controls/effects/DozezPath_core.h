#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

/// A place that a path leads through.
class DozezPathWaypoint_core : public engine::Component {};

/// A path through the waypoints on its node and below it, in their order.
class DozezPath_core : public engine::Component {
public:
  /// A cubic curve takes its waypoints as an anchor, two controls, an anchor, and so on.
  enum class PathType { Linear, CatmullRom, CubicBezier };

  PathType Type = PathType::CatmullRom;

  /// So many points in the world, at equal distances. The first one is the beginning; the end itself is not among them.
  std::vector<glm::vec3> GeneratePath(int resolution) const;
};

}  // namespace game
