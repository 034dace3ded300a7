#pragma once

#include <memory>
#include <string>

#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GameModel.h"
#include "game/workbench/Keys.h"

namespace game {

/// A game of two people without a screen, controlled by single keys. Each key makes a simple move, undoes one, or
/// prints a part of the model.
class ModelExamples {
public:
  ModelExamples();

  static const std::vector<Key<ModelExamples>>& Keys();

  /// Answers the player's expected decision by the choice of AnswerFixedly. If the rules refuse that choice, or the
  /// turn could not go on after it, makes another choice. Returns a text about the result.
  std::string MakeMove(int32_t playerId);
  /// Plays the player's forum tile of this type. Returns a text about the result.
  std::string PlayForumTile(int32_t playerId, ForumTileType type);

  /// Returns the distances between all places: a row for each place, with its distance to every other one.
  std::string printConnectionArray() const;

  GameModel& Model() { return *gameModel; }

private:
  // What the keys do. These functions return the text to print.
  std::string buildHousesEverywhere();
  std::string undo();
  std::string printPlayersData() const;
  std::string logState() const;
  std::string lines() const;
  std::string bank() const;
  std::string forum() const;
  /// An artificial move that refers to the first starting city, to test how entities are found in copies of the game.
  /// The rules don't know such a move.
  MoveInfo testMove() const;
  std::string makeTestMove();
  std::string makeTestMoveOnCopy() const;
  std::string save();
  std::string load();

  const BoardFile board;
  std::unique_ptr<GameModel> gameModel;
  std::string saved;
};

}  // namespace game
