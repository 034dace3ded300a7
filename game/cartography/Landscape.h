#pragma once

#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "game/cartography/Field.h"

namespace game {

/// A river or a lake: a line, and the width of the water along it, in board units.
struct Water {
  float Width = 0;
  std::vector<glm::vec2> Points;
};

/// The size of a board's map. It is wider than the board: screens are wide, and show the neighbouring lands on both
/// sides.
glm::vec2 MapSizeOf(const glm::vec2& boardSize);

/// The coasts, waters and vegetation of a board, in board units. They go on beyond the map's edge by Margin.
struct Landscape {
  float Margin = 0;
  std::vector<std::vector<glm::vec2>> Coast;
  std::vector<Water> Rivers;
  std::vector<Water> Lakes;
  std::vector<std::vector<glm::vec2>> Straits;
  /// How mountainous, wooded and sandy each point is, from 0 to 1.
  Field Mountains;
  Field Woods;
  Field Sand;
};

/// Reads a landscape from assets/landscapes. Throws if a file is missing or damaged.
Landscape ReadLandscape(std::string_view name, const glm::vec2& mapSize);

}  // namespace game
