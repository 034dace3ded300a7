#pragma once

#include <cstdint>
#include <glm/vec3.hpp>

namespace game {

enum class MapName : int32_t;

/// The colours of a board's land and water.
struct Climate {
  glm::vec3 Ground;
  /// Land that belongs to no province.
  glm::vec3 Abroad;
  glm::vec3 Sea;
  glm::vec3 Deep;
  glm::vec3 Shallow;
};

Climate ClimateOf(MapName map);

}  // namespace game
