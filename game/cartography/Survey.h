#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/cartography/Climate.h"
#include "game/cartography/Field.h"
#include "game/cartography/Landscape.h"
#include "game/cartography/Territories.h"

namespace game {

/// What painters need to know about each point of a board, computed once. Distances are in board units.
struct Survey {
  explicit Survey(const BoardFile& board);
  Survey(const BoardFile& board, Landscape nature);

  glm::vec2 MapSize;
  Landscape Nature;
  /// The distance from the coast, at most three units. It is negative at sea.
  Field Coast;
  /// The distance from the nearest river, at most half a unit.
  Field Banks;
  /// The distance from the nearest line on which colonists move, at most half a unit.
  Field Ways;
  /// How empty the ground must stay, from 0 to 1, so that places, names and lines of the game are easy to see.
  Field Calm;
  /// How much brighter the ground is than flat land; negative where it is darker.
  Field Relief;
  Territories Lands;
  /// The colours of the provinces, by their index.
  std::vector<glm::vec3> Colors;
  Climate Light;
};

/// Moves a point a little, so that coasts and borders look drawn by hand. Small pixels get finer bends.
glm::vec2 DrawnAt(const glm::vec2& point, float pixel);

}  // namespace game
