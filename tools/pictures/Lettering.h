#pragma once

#include <cairo.h>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

/// A name on a map, as engravers set it: in spaced letters, turned and bent along what it names. Lengths are in units
/// of the pen, angles in degrees.
struct Lettering {
  std::string Text;
  glm::dvec2 Middle{};
  double Height = 1;
  double Spacing = 0;
  double Turn = 0;
  /// How far the middle rises above the ends.
  double Bend = 0;
  glm::dvec3 Color{};
  double Strength = 1;
  bool Slanted = false;

  /// The middle of each letter, for those who keep the ground clear.
  std::vector<glm::dvec2> Places() const;
  void Draw(cairo_t* pen) const;
};
