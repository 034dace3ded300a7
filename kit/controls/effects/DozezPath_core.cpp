#include "kit/controls/effects/DozezPath_core.h"

#include "engine/motion/Polyline.h"
#include "engine/scene/Node.h"

namespace game {

namespace {

using Points = std::vector<glm::vec3>;

constexpr int PiecesOfSegment = 10;

/// A point of a Catmull-Rom spline, which leads through all points. `part` is the place within the segment, from 0 to
/// 1. The neighbours that the first and the last segment lack are extrapolated.
glm::vec3 catmullRom(const Points& points, size_t segment, float part) {
  const glm::vec3& from = points[segment];
  const glm::vec3& to = points[segment + 1];
  const glm::vec3 before = segment > 0 ? points[segment - 1] : 2.f * from - to;
  const glm::vec3 after = segment + 2 < points.size() ? points[segment + 2] : 2.f * to - from;
  return 0.5f * (2.f * from + part * (to - before) + part * part * (2.f * before - 5.f * from + 4.f * to - after) +
                 part * part * part * (3.f * from - before - 3.f * to + after));
}

glm::vec3 bezier(const Points& points, size_t segment, float part) {
  Points between(points.begin() + static_cast<ptrdiff_t>(3 * segment),
                 points.begin() + static_cast<ptrdiff_t>(3 * segment + 4));
  for (; between.size() > 1; between.pop_back()) {
    for (size_t i = 0; i + 1 < between.size(); ++i) between[i] = glm::mix(between[i], between[i + 1], part);
  }
  return between.front();
}

}  // namespace

std::vector<glm::vec3> DozezPath_core::GeneratePath(int resolution) const {
  Points points;
  for (const auto* waypoint : GetNode().FindAllBelow<DozezPathWaypoint_core>()) {
    points.push_back(waypoint->GetTransform().Position());
  }
  if (points.empty()) return {};
  Points way = points;
  if (Type != PathType::Linear) {
    const bool isBezier = Type == PathType::CubicBezier;
    const size_t segments = (points.size() - 1) / (isBezier ? 3 : 1);
    way = {points.front()};
    for (size_t segment = 0; segment < segments; ++segment) {
      for (int piece = 1; piece <= PiecesOfSegment; ++piece) {
        const float part = static_cast<float>(piece) / PiecesOfSegment;
        way.push_back(isBezier ? bezier(points, segment, part) : catmullRom(points, segment, part));
      }
    }
  }
  Points path;
  for (int i = 0; i < resolution; ++i) {
    path.push_back(engine::PointAlong(way, static_cast<float>(i) / static_cast<float>(resolution)));
  }
  return path;
}

}  // namespace game
