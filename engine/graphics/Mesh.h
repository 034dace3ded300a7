#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

namespace engine {

/// A small 3D mesh, such as a wooden game piece. Its back lies on the plane z = 0, and it rises towards negative z,
/// where cameras are.
class Mesh {
public:
  struct Corner {
    glm::vec3 Position;
    /// The surface normal, for lighting.
    glm::vec3 Normal;
    /// The direction in which the outline is drawn: the same for all vertices at one position.
    glm::vec3 Outward{0};
    /// Position on the mesh's picture, from 0 to 1 and from its upper-left corner.
    glm::vec2 Uv{0};
  };

  /// Extrudes a flat outline to a plate of this thickness. The outline runs counterclockwise; it may be concave, but
  /// must not cross itself. `bevel` is the width of the chamfer of the front edge. A picture covers the whole front and
  /// back.
  static Mesh Cut(std::span<const glm::vec2> outline, float thickness, float bevel = 0);
  /// Makes a solid of revolution. Each point of the profile is a radius and a height above the plane, from bottom to
  /// top. A picture is wrapped around the solid once.
  static Mesh Turn(std::span<const glm::vec2> profile, int sides = 24);

  const std::vector<Corner>& Corners() const { return corners; }
  /// Indices of vertices, three for each triangle.
  const std::vector<uint16_t>& Triangles() const { return triangles; }

private:
  uint16_t add(const glm::vec3& position, const glm::vec3& normal);
  void addQuad(uint16_t first, uint16_t second, uint16_t third, uint16_t fourth);
  void findOutward();

  std::vector<Corner> corners;
  std::vector<uint16_t> triangles;
};

}  // namespace engine
