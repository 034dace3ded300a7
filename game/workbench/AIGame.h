#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/ai/search/AIExperiment.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/GameModel.h"
#include "game/workbench/Beginner.h"

namespace game {

struct AIGameSettings {
  MapName Map = MapName::Italy;
  /// The levels of the AI players, by seat. In team play partners have the same level: only the first entries count,
  /// one for each team.
  std::vector<PlayerType> Levels;
  RulesDataContainer Rules;
  int32_t Seed = 1;
  /// Options for experiments with the AI. They apply to all AI players.
  ai::AIExperiment Experiment = {};
  /// Whether human players answer like Beginner, which simulates a person who plays for the first time. Otherwise they
  /// do as little as possible.
  bool HasBeginners = false;
};

struct AIDecision {
  PlayerType Level;
  double Milliseconds;
  /// Whether the AI searched for the move. SafetyLevel is the number of failed searches before it; IsFallback is set if
  /// all searches failed.
  bool IsSearch;
  int32_t SafetyLevel;
  bool IsFallback;
};

/// How often players used a type of forum tile, and how often they declined to.
struct ForumTileUse {
  int32_t Used = 0;
  int32_t Skipped = 0;
};

/// Plays a whole game among AI players, without a screen.
class AIGame {
public:
  explicit AIGame(const AIGameSettings& settings);
  /// Continues a saved game.
  explicit AIGame(const std::string& savedGame);

  /// Plays to the end, or until AI players have made `mostDecisions` decisions. Returns false if a move was refused or
  /// no move was found; Error then says why.
  bool Play(std::optional<size_t> mostDecisions = {});

  /// Plays the next expected decision, for the player or the game itself. Returns false after an error.
  bool PlayDecision();

  GameModel& Model() { return *model; }
  const ReadableGame& Model() const { return *model; }
  const std::vector<AIDecision>& Decisions() const { return decisions; }
  /// All answers of players, in their order, without those that the game gives itself.
  const std::vector<ActionInfo>& Moves() const { return moves; }
  const std::map<ForumTileType, ForumTileUse>& ForumTiles() const { return forumTiles; }
  const std::string& Error() const { return error; }
  /// The errors of failed searches, and what TestAIMove has found in moves.
  const std::vector<std::string>& Complaints() const { return complaints; }
  // The levels and scores are sorted by seat.
  std::vector<PlayerType> Levels() const;
  std::vector<int32_t> Scores() const;
  /// The ids of the players in each team.
  std::vector<std::vector<int32_t>> Teams() const;
  int32_t Rounds() const;
  std::string Save() const;

private:
  bool answerForPerson(int32_t player);
  bool apply(const ActionInfo& action);
  void countForumTile(const ActionInfo& action);

  std::unique_ptr<GameModel> model;
  std::optional<Beginner> beginner;
  ai::AIExperiment experiment;
  std::vector<AIDecision> decisions;
  std::vector<ActionInfo> moves;
  std::vector<std::string> complaints;
  std::map<ForumTileType, ForumTileUse> forumTiles;
  std::string error;
};

}  // namespace game
