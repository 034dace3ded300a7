#pragma once

#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/graphics/Rect.h"

// All in board units.

namespace game {

struct BoardFile;
struct BoardProvince;

/// What the board shows besides the signs of its provinces.
struct OccupiedBoard {
  glm::vec2 Size{};
  /// Cities with their names, prices and houses.
  std::vector<engine::Rect> Places;
  /// Hidden only where there is no other room: places of colonists who wait in cities, if there is no capital in which
  /// all of them land.
  std::vector<engine::Rect> BetterFree;
  /// Where the colonists of each line stand, in the order of the file: near its middle, and beside cities and other
  /// colonists as far as there is room.
  std::vector<glm::vec2> Stands;
  /// Along all lines.
  std::vector<glm::vec2> Ways;

  static OccupiedBoard Of(const BoardFile& file);
};

struct SignWish {
  const BoardProvince* Province;
  glm::vec2 Size;
};

/// The middle of each sign: near its province, and beside everything else.
std::vector<glm::vec2> FindSignPlaces(const OccupiedBoard& board, std::span<const SignWish> signs);

}  // namespace game
