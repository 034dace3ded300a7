#pragma once

#include <stdexcept>
#include <vector>

#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;
struct BoardFile;

/// Thrown if a saved game doesn't fit the board, or the rules refuse a board.
struct BoardError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The places of a game. Each list is in the order of the board's file.
struct BoardPlaces {
  std::vector<Entity> Provinces;
  std::vector<Entity> Cities;
  std::vector<Entity> Lines;
  std::vector<Entity> SeaStarts;
  std::vector<Entity> Posts;
};

/// Creates the board of a new game: its places, the first colonists and the goods. `seedModifier` varies the drawing of
/// the goods.
BoardPlaces CreateBoard(ReadableGame& model, const BoardFile& file, int32_t seedModifier);

/// Finds the places in a saved game, and builds the connections between them again.
BoardPlaces LoadBoard(ReadableGame& model, const BoardFile& file);

}  // namespace game
