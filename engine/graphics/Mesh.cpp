/*
 * Builds small solid meshes from 2D outlines, with normals, picture coordinates and directions for
 * drawing an outline. Cut triangulates the front, mirrors it for the back and joins both with side
 * walls; Turn sweeps a profile around the z axis. Both add separate corners wherever the shading
 * may differ, so several corners can share one position. Once all corners exist, findOutward gives
 * those at one position a common direction.
 */
#include "engine/graphics/Mesh.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <map>
#include <numbers>
#include <numeric>
#include <tuple>

namespace engine {

namespace {

/// Sides whose normals have at least this cosine between them are shaded as one round surface.
constexpr float RoundFrom = 0.8f;
constexpr glm::vec3 Front{0, 0, -1};

// Positive if the second vector points counterclockwise from the first: (1, 0) and (0, 1) give 1.
float cross(const glm::vec2& first, const glm::vec2& second) {
  return first.x * second.y - first.y * second.x;
}

/// The normal that points away from a counterclockwise outline.
glm::vec2 outOf(const glm::vec2& from, const glm::vec2& to) {
  // The bottom side of a counterclockwise outline runs along (1, 0) and gets (0, -1), which points
  // down and out. The two points must differ, as a zero vector has no direction.
  const glm::vec2 along = glm::normalize(to - from);
  return {along.y, -along.x};
}

/// The normals of the outline before and after a point. They are equal where the outline is round.
using Joint = std::pair<glm::vec2, glm::vec2>;

Joint jointAt(const glm::vec2& before, const glm::vec2& point, const glm::vec2& after) {
  const glm::vec2 first = outOf(before, point);
  const glm::vec2 second = outOf(point, after);
  // A cosine of 0.8 is about 37 degrees. A regular polygon with 12 sides turns by 30 degrees at
  // each point and looks round; one with 8 sides turns by 45 and keeps its edges.
  if (glm::dot(first, second) <= RoundFrom) return {first, second};
  const glm::vec2 middle = glm::normalize(first + second);
  return {middle, middle};
}

bool isInside(const glm::vec2& point, const glm::vec2& a, const glm::vec2& b, const glm::vec2& c) {
  return cross(b - a, point - a) >= 0 && cross(c - b, point - b) >= 0 && cross(a - c, point - c) >= 0;
}

/// Triangulates a polygon by ear clipping.
std::vector<uint16_t> triangulate(std::span<const glm::vec2> outline) {
  std::vector<uint16_t> left(outline.size());
  std::iota(left.begin(), left.end(), uint16_t{0});
  std::vector<uint16_t> triangles;
  // Tests whether the point can be cut off, and if so, also stores its triangle. The corner must
  // be convex, and no other remaining point may lie in the triangle or on its border.
  const auto isEar = [&](size_t place) {
    const uint16_t before = left[(place + left.size() - 1) % left.size()];
    const uint16_t tip = left[place];
    const uint16_t after = left[(place + 1) % left.size()];
    if (cross(outline[tip] - outline[before], outline[after] - outline[tip]) <= 0) return false;
    for (const uint16_t other : left) {
      const bool isOwn = other == before || other == tip || other == after;
      if (!isOwn && isInside(outline[other], outline[before], outline[tip], outline[after])) return false;
    }
    triangles.insert(triangles.end(), {before, tip, after});
    return true;
  };
  // `tried` counts the failures since the last cut. A full round without an ear ends the loop, so
  // it also ends for outlines that cannot be divided further. A simple outline of 6 points gives 4
  // triangles.
  for (size_t place = 0, tried = 0; left.size() > 2 && tried < left.size();) {
    if (isEar(place)) {
      left.erase(left.begin() + static_cast<ptrdiff_t>(place));
      tried = 0;
    } else {
      ++place;
      ++tried;
    }
    if (place >= left.size()) place = 0;
  }
  return triangles;
}

}  // namespace

uint16_t Mesh::add(const glm::vec3& position, const glm::vec3& normal) {
  // Indices have 16 bits, so a mesh can have at most 65536 corners. Cut with a bevel uses ten for
  // each point of the outline.
  corners.push_back({position, normal});
  return static_cast<uint16_t>(corners.size() - 1);
}

void Mesh::addQuad(uint16_t first, uint16_t second, uint16_t third, uint16_t fourth) {
  triangles.insert(triangles.end(), {first, second, third, third, fourth, first});
}

void Mesh::findOutward() {
  // Positions are compared exactly, so corners that belong together must be computed in the same
  // way. If they moved apart along their own normals, the drawn outline would tear open at sharp
  // edges.
  std::map<std::tuple<float, float, float>, glm::vec3> sums;
  const auto sumAt = [&](const glm::vec3& place) -> glm::vec3& { return sums[{place.x, place.y, place.z}]; };
  for (const Corner& corner : corners) sumAt(corner.Position) += corner.Normal;
  for (Corner& corner : corners) {
    const glm::vec3 sum = sumAt(corner.Position);
    // Normals that cancel each other out leave no common direction, so the corner keeps its own.
    corner.Outward = glm::length(sum) > 0 ? glm::normalize(sum) : corner.Normal;
  }
}

Mesh Mesh::Cut(std::span<const glm::vec2> outline, float thickness, float bevel) {
  Mesh mesh;
  const size_t count = outline.size();
  std::vector<glm::vec2> inset(count);
  std::vector<Joint> joints(count);
  for (size_t i = 0; i < count; ++i) {
    joints[i] = jointAt(outline[(i + count - 1) % count], outline[i], outline[(i + 1) % count]);
    const glm::vec2 middle = glm::normalize(joints[i].first + joints[i].second);
    // Dividing by the cosine moves both adjoining sides in by the full bevel. At a right angle the
    // cosine is 0.707, so a bevel of 0.1 moves the point by 0.141. The lower limit of 0.5 keeps
    // sharp points from moving more than twice the bevel.
    inset[i] = outline[i] - middle * bevel / std::max(glm::dot(middle, joints[i].first), 0.5f);
  }

  for (const glm::vec2& corner : inset) mesh.add({corner, -thickness}, Front);
  mesh.triangles = triangulate(inset);
  // The back is needed for drawing outlines.
  const auto back = static_cast<uint16_t>(count);
  for (const glm::vec2& corner : outline) mesh.add({corner, 0}, -Front);
  // The back has its points in the same order as the front, so adding `count` finds the
  // counterpart. Reversing each triangle makes it face the other way. The end is fixed beforehand
  // because the loop appends to the same list.
  for (size_t i = 0, end = mesh.triangles.size(); i < end; i += 3) {
    const uint16_t triangle[] = {mesh.triangles[i + 2], mesh.triangles[i + 1], mesh.triangles[i]};
    for (const uint16_t corner : triangle) mesh.triangles.push_back(back + corner);
  }
  for (size_t i = 0; i < count; ++i) {
    const size_t next = (i + 1) % count;
    const glm::vec3 here(joints[i].second, 0);
    const glm::vec3 there(joints[next].first, 0);
    // The z at which the upright wall meets the chamfer: -0.4 for a thickness of 0.5 and a bevel
    // of 0.1. Without a bevel, the wall reaches the front.
    const float shoulder = bevel - thickness;
    mesh.addQuad(mesh.add({outline[i], 0}, here), mesh.add({outline[next], 0}, there),
                 mesh.add({outline[next], shoulder}, there), mesh.add({outline[i], shoulder}, here));
    if (bevel <= 0) continue;
    const glm::vec3 hereUp = glm::normalize(here + Front);
    const glm::vec3 thereUp = glm::normalize(there + Front);
    mesh.addQuad(mesh.add({outline[i], shoulder}, hereUp), mesh.add({outline[next], shoulder}, thereUp),
                 mesh.add({inset[next], -thickness}, thereUp), mesh.add({inset[i], -thickness}, hereUp));
  }
  mesh.findOutward();
  glm::vec2 low = outline.front();
  glm::vec2 high = low;
  for (const glm::vec2& corner : outline) {
    low = glm::min(low, corner);
    high = glm::max(high, corner);
  }
  for (Corner& corner : mesh.corners) {
    // Based on the bounds of the full outline, so the inset front and the back show the picture at
    // the same scale. The outline must have some width and height.
    const glm::vec2 part = (glm::vec2(corner.Position) - low) / (high - low);
    corner.Uv = {part.x, 1 - part.y};
  }
  return mesh;
}

Mesh Mesh::Turn(std::span<const glm::vec2> profile, int sides) {
  Mesh mesh;
  for (size_t i = 0; i + 1 < profile.size(); ++i) {
    const glm::vec2 along = profile[i + 1] - profile[i];
    // At the ends of the profile, the missing neighbour is replaced by extending the section
    // straight on, which leaves its normal unchanged. No caps are added; an end is closed only if
    // its radius is 0.
    const glm::vec2 lowSlope = jointAt(i > 0 ? profile[i - 1] : profile[i] - along, profile[i], profile[i + 1]).second;
    const glm::vec2 highSlope =
        jointAt(profile[i], profile[i + 1], i + 2 < profile.size() ? profile[i + 2] : profile[i + 1] + along).first;
    uint16_t before[2] = {};
    // The repeated column has the same positions but 1 instead of 0 as its horizontal picture
    // coordinate. Without it, the last strip would squeeze the whole picture in backwards.
    for (int side = 0; side <= sides; ++side) {
      // The last column repeats the first one, to close the ring.
      const float angle = static_cast<float>(side % sides) / static_cast<float>(sides) * 2 * std::numbers::pi_v<float>;
      const glm::vec2 around(std::cos(angle), std::sin(angle));
      const uint16_t low = mesh.add({around * profile[i].x, -profile[i].y}, {around * lowSlope.x, -lowSlope.y});
      const uint16_t high =
          mesh.add({around * profile[i + 1].x, -profile[i + 1].y}, {around * highSlope.x, -highSlope.y});
      for (const auto& [corner, height] : {std::pair(low, profile[i].y), std::pair(high, profile[i + 1].y)}) {
        mesh.corners[corner].Uv = {static_cast<float>(side) / static_cast<float>(sides), 1 - height / profile.back().y};
      }
      if (side > 0) mesh.addQuad(before[0], low, high, before[1]);
      before[0] = low;
      before[1] = high;
    }
  }
  mesh.findOutward();
  return mesh;
}

}  // namespace engine
