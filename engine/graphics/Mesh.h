#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

namespace engine {

/// A small body in the world, such as a wooden piece. It lies with its back on the plane z = 0 and rises towards
/// smaller z, where cameras look from.
class Mesh {
public:
  struct Corner {
    glm::vec3 Position;
    /// Where its surface looks to.
    glm::vec3 Normal;
    /// Where an outline grows to: the same for all corners at one place.
    glm::vec3 Outward{0};
    /// Where a picture on it lies, from 0 to 1 and from the top.
    glm::vec2 Uv{0};
  };

  /// Cut out of a board, as thick as that. The outline runs against the clock, may have bays, and does not cross
  /// itself. The front edge is broken by the bevel. A picture covers it from edge to edge, front and back.
  static Mesh Cut(std::span<const glm::vec2> outline, float thickness, float bevel = 0);
  /// Turned on a lathe: each point is a radius and a height above the plane, from the lowest one up. A picture runs
  /// round it once.
  static Mesh Turn(std::span<const glm::vec2> profile, int sides = 24);

  const std::vector<Corner>& Corners() const { return corners; }
  /// Three for each triangle.
  const std::vector<uint16_t>& Triangles() const { return triangles; }

private:
  uint16_t add(const glm::vec3& position, const glm::vec3& normal);
  void addQuad(uint16_t first, uint16_t second, uint16_t third, uint16_t fourth);
  void findOutward();

  std::vector<Corner> corners;
  std::vector<uint16_t> triangles;
};

}  // namespace engine
