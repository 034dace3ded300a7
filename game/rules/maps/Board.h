#pragma once

#include <stdexcept>
#include <vector>

#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;
struct BoardFile;

/// A game that does not fit the board, or a board that the rules refuse.
struct BoardError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The places of a game, each list in the order of the board's file.
struct BoardPlaces {
  std::vector<Entity> Provinces;
  std::vector<Entity> Cities;
  std::vector<Entity> Lines;
  std::vector<Entity> SeaStarts;
  std::vector<Entity> Posts;
};

/// The board of a new game: its places, the first colonists, and the goods, whose draw the modifier changes.
BoardPlaces CreateBoard(ReadableGame& model, const BoardFile& file, int32_t seedModifier);

/// Finds the places of a saved game, which has them already, and builds their connections again.
BoardPlaces LoadBoard(ReadableGame& model, const BoardFile& file);

}  // namespace game
