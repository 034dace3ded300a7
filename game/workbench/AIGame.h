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
  /// One for each seat. In team play partners are as strong as each other: the first ones count, one for each team.
  std::vector<PlayerType> Levels;
  RulesDataContainer Rules;
  int32_t Seed = 1;
  /// For all AI players.
  ai::AIExperiment Experiment = {};
  /// Other people do little.
  bool HasBeginners = false;
};

struct AIDecision {
  PlayerType Level;
  double Milliseconds;
  /// A search was needed, and worked at the first attempt, later or never.
  bool IsSearch;
  int32_t SafetyLevel;
  bool IsFallback;
};

/// How often a forum tile did something for players, and how often they declined.
struct ForumTileUse {
  int32_t Used = 0;
  int32_t Skipped = 0;
};

/// A whole game among AI players, on the rules alone.
class AIGame {
public:
  explicit AIGame(const AIGameSettings& settings);
  /// Goes on with a saved game.
  explicit AIGame(const std::string& savedGame);

  /// Plays to the end, or for so many decisions of AI players. False where a move was refused or none was found: then
  /// Error tells why.
  bool Play(std::optional<size_t> mostDecisions = {});

  /// What the rules expect first, answered by whoever it is expected of.
  bool PlayDecision();

  GameModel& Model() { return *model; }
  const ReadableGame& Model() const { return *model; }
  const std::vector<AIDecision>& Decisions() const { return decisions; }
  /// All answers of players, in their order. What the game answers itself is not among them.
  const std::vector<ActionInfo>& Moves() const { return moves; }
  const std::map<ForumTileType, ForumTileUse>& ForumTiles() const { return forumTiles; }
  const std::string& Error() const { return error; }
  /// What searches that had to be repeated complained of, and moves that break a rule of thumb.
  const std::vector<std::string>& Complaints() const { return complaints; }
  // By seat.
  std::vector<PlayerType> Levels() const;
  std::vector<int32_t> Scores() const;
  /// Those who win or lose together.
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
