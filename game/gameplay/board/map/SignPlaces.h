#pragma once

#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/graphics/Rect.h"

// All in board units.

namespace game {

struct BoardFile;
struct BoardLine;
struct BoardProvince;

/// What the board shows besides the signs of its provinces.
struct OccupiedBoard {
  glm::vec2 Size{};
  /// Cities with their names, prices and houses.
  std::vector<engine::Rect> Places;
  /// Colonists stand there.
  std::vector<engine::Rect> Stands;
  /// Along all lines.
  std::vector<glm::vec2> Ways;

  static OccupiedBoard Of(const BoardFile& file);
  /// Where colonists stand on a line: near its middle, and beside the cities as far as there is room.
  glm::vec2 StandOn(const BoardLine& line) const;
};

struct SignWish {
  const BoardProvince* Province;
  glm::vec2 Size;
};

/// The middle of each sign: near its province, and beside everything else.
std::vector<glm::vec2> FindSignPlaces(const OccupiedBoard& board, std::span<const SignWish> signs);

}  // namespace game
