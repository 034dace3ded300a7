#pragma once

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <vector>

namespace engine {

/// The length of a polyline, given by its points.
template <typename Point>
float LengthOf(const std::vector<Point>& way) {
  float length = 0;
  for (size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
  return length;
}

/// The point on a polyline after this part of its length, from 0 (first point) to 1 (last point).
template <typename Point>
Point PointAlong(const std::vector<Point>& way, float part) {
  float left = LengthOf(way) * part;
  for (size_t i = 1; i < way.size(); ++i) {
    const float length = glm::distance(way[i - 1], way[i]);
    if (left <= length && length > 0) return glm::mix(way[i - 1], way[i], left / length);
    left -= length;
  }
  return way.back();
}

}  // namespace engine
