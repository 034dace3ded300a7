#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "game/cartography/Canvas.h"

namespace game {

/// The paper that a map is printed on: its frame, its worn edges and the shadow that it throws on the table.
class Sheet {
public:
  explicit Sheet(const glm::vec2& mapSize) : half(mapSize * 0.5f) {}

  /// How far the sheet and its shadow go on beyond the map, in board units.
  static constexpr float Margin = 2.5f;

  /// The colour of the sheet at a point where the map has `color`, with premultiplied alpha. `pixel` is the side of a
  /// pixel in board units.
  glm::vec4 Print(const glm::vec3& color, const glm::vec2& point, float pixel) const;

private:
  glm::vec3 frameAt(const glm::vec3& color, const glm::vec2& point, float outside, float pixel) const;

  glm::vec2 half;
};

}  // namespace game
