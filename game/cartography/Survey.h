#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/cartography/Climate.h"
#include "game/cartography/Field.h"
#include "game/cartography/Landscape.h"
#include "game/cartography/Territories.h"

namespace game {

/// What painters ask of each point of a board, reckoned once. All is in board units.
struct Survey {
  explicit Survey(const BoardFile& board);
  Survey(const BoardFile& board, Landscape nature);

  glm::vec2 MapSize;
  Landscape Nature;
  /// How far points lie within land, negative at sea, up to three units.
  Field Coast;
  /// How far the nearest river is, up to half a unit.
  Field Banks;
  /// How far the nearest line of the game is, up to half a unit.
  Field Ways;
  /// How little may be drawn, from 0 to 1, since a place or a line of the game needs quiet ground.
  Field Calm;
  /// How much more light the ground gets than flat land.
  Field Relief;
  Territories Lands;
  /// Of the provinces.
  std::vector<glm::vec3> Colors;
  Climate Light;
};

/// The point that a hand has drawn here: coasts and borders tremble a little, in finer bends the nearer one looks.
glm::vec2 DrawnAt(const glm::vec2& point, float pixel);

}  // namespace game
