#pragma once

#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "game/cartography/Field.h"

namespace game {

/// A river or a lake: its bed around a line.
struct Water {
  float Width = 0;
  std::vector<glm::vec2> Points;
};

/// The size of the map that a board is printed on. Screens are wide: on either side the neighbouring lands are seen.
glm::vec2 MapSizeOf(const glm::vec2& boardSize);

/// The nature of a board, in board units. It goes on beyond the map's edge.
struct Landscape {
  float Margin = 0;
  std::vector<std::vector<glm::vec2>> Coast;
  std::vector<Water> Rivers;
  std::vector<Water> Lakes;
  std::vector<std::vector<glm::vec2>> Straits;
  /// From 0 to 1.
  Field Mountains;
  Field Woods;
  Field Sand;
};

/// From assets/landscapes. Throws where it is missing or broken.
Landscape ReadLandscape(std::string_view name, const glm::vec2& mapSize);

}  // namespace game
