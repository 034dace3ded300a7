#pragma once

#include <memory>
#include <string>

#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GameModel.h"
#include "game/workbench/Keys.h"

namespace game {

/// Two people's game without a screen, driven by single keys. Each of them makes a simple move, takes one back, or
/// tells what the model holds.
class ModelExamples {
public:
  ModelExamples();

  static const std::vector<Key<ModelExamples>>& Keys();

  /// Answers what is expected of a player: the same choice every time, or another one where the rules refuse that
  /// or it leads nowhere.
  std::string MakeMove(int32_t playerId);
  /// Plays the player's tile of that type.
  std::string PlayForumTile(int32_t playerId, ForumTileType type);

  GameModel& Model() { return *gameModel; }

private:
  std::string connections() const;
  std::string buildHousesEverywhere();
  std::string undo();
  std::string players() const;
  std::string state() const;
  std::string lines() const;
  std::string bank() const;
  std::string forum() const;
  /// A move that nobody expects, named for every copy of the game.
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
