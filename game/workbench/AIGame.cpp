/*
 * Runs a game without a screen, one expected decision at a time, and keeps a record of it. Play
 * repeats PlayDecision, which asks the model whose answer is due and takes it from the AI, from
 * the simulated person or, for the game's own decisions, from a plain answer. The answers of
 * players go through apply, which counts forum tiles, makes the move and stores it. A failure is
 * described in error, and the false that comes with it ends the loop.
 */
#include "game/workbench/AIGame.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>

#include "game/ai/conversion/AITurn.h"
#include "game/ai/driver/AIMoveCalculation.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/JsonDictionary.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/maps/Board.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/workbench/AITests.h"

namespace game {

AIGame::AIGame(const AIGameSettings& settings) : experiment(settings.Experiment) {
  NewGameData data;
  data.GameName = "AI";
  data.MapName = settings.Map;
  data.RulesDataContainer = settings.Rules;
  for (size_t seat = 0; seat < settings.Levels.size(); ++seat) {
    // Seat 0 gets the color with the value 1, so no player gets the value 0.
    data.PlayersData.push_back({fmt::format("AI {}", seat), settings.Levels[seat], static_cast<PlayerColor>(seat + 1)});
  }
  model = std::make_unique<GameModel>(data, settings.Seed);
  CreateBoard(*model, ReadBoard(settings.Map), settings.Seed);
  model->SetAsInitialized();
  if (settings.HasBeginners) beginner.emplace();
  // The teams are read from the model, so the levels given by seat above are corrected here to one
  // level for each team. If seats 0 and 2 are partners, and 1 and 3, seat 2 ends up with Levels[0]
  // and seat 3 with Levels[1]. Without partners, team and seat numbers agree and the levels stay
  // the same.
  const auto teams = Teams();
  for (size_t team = 0; team < teams.size(); ++team) {
    for (const int32_t seat : teams[team]) {
      const Entity player = model->GetSystem<PlayersSystem>().GetPlayerEntityWithID(seat);
      model->World().Set(player, PlayerTypeComponent{settings.Levels[team]});
    }
  }
}

// Only the model comes from the saved text. The records start empty, the experiment keeps its
// default options, and human players get plain answers because there is no beginner.
AIGame::AIGame(const std::string& savedGame) : model(std::make_unique<GameModel>(FromJsonToDictionary(savedGame))) {
  LoadBoard(*model, ReadBoard(model->MapName()));
  model->SetAsInitialized();
}

bool AIGame::Play(std::optional<size_t> mostDecisions) {
  constexpr size_t Endless = 20'000;
  while (moves.size() < Endless) {
    // The count covers the whole life of this object, not one call: after Play(10) has stopped at
    // ten decisions, another Play(10) returns at once, and Play(20) makes ten more.
    if (mostDecisions && decisions.size() >= *mostDecisions) return error.empty();
    const Entity expected = model->GetExpected(-1);
    if (!expected || model->HasComponent<EndGameFlagE>(expected)) return true;
    if (!PlayDecision()) return false;
  }
  error = "the game does not end";
  return false;
}

bool AIGame::PlayDecision() {
  const int32_t player = model->GetExpectedPlayerId();
  // The name is taken before the answer is given, because the answer changes what is expected. It
  // serves only the error texts.
  const auto expected = engine::ComponentTypes::Info(model->GetCurrentExpectedComponentType(player)).Name;
  if (player == LogicConsts::ControllerActionPlayerID) {
    const auto status = ai::AITurn(*model, player).AnswerPlainly();
    if (status != ActionStatus::OK) error = fmt::format("nobody answers {}", expected);
    return error.empty();
  }

  if (model->GetSystem<PlayersSystem>().GetPlayerType(player) == PlayerType::Human) return answerForPerson(player);

  // The time covers the calculation alone, without the tests and moves below. The flag is const,
  // so the calculation isn't cancelled from here.
  const auto start = std::chrono::steady_clock::now();
  const std::atomic<bool> cancelled = false;
  const ai::AIAnswer answer = ai::AIMoveCalculation(*model, player, experiment).Run(cancelled);
  const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
  decisions.push_back({model->GetSystem<PlayersSystem>().GetPlayerType(player), time.count(), answer.IsSearch,
                       answer.SafetyLevel, answer.IsFallback});
  std::ranges::copy(answer.Errors, std::back_inserter(complaints));
  // TestAIMove needs the game as it was before the move, so it must run before the first apply.
  // Complaints don't stop the game.
  std::ranges::copy(TestAIMove(*model, answer.Move), std::back_inserter(complaints));
  if (answer.Move.Actions.empty()) error = fmt::format("player {} has no answer to {}", player, expected);
  for (const ActionInfo& action : answer.Move.Actions) {
    if (!apply(action)) return false;
  }
  return error.empty();
}

/// Answers for a human player. If the game has beginners, the answers of Beginner are tried first. Otherwise, or if the
/// rules refuse all of them, gives a plain answer after which the turn can go on. Returns false after an error.
bool AIGame::answerForPerson(int32_t player) {
  const MoveInfo move = ai::GenerateFallbackMove(
      *model, player, beginner ? beginner->FindAnswers(*model, player) : std::vector<ActionInfo>());
  if (move.Actions.empty()) error = fmt::format("player {} has no answer", player);
  // all_of stops at the first refused action. It is true for an empty move, so error must be
  // checked too.
  return std::ranges::all_of(move.Actions, [&](const ActionInfo& action) { return apply(action); }) && error.empty();
}

bool AIGame::apply(const ActionInfo& action) {
  // Must come before MakeMove, since it looks up the decision that this action answers.
  countForumTile(action);
  const ActionStatus status = model->MakeMove(action);
  // A refused action is stored as well, so after a refusal the last entry is the action that error
  // names.
  moves.push_back(action);
  if (status == ActionStatus::OK) return true;
  error = fmt::format("player {}: {} refused with {}", action.PlayerID, action.ToDebugString(), NameOf(status));
  return false;
}

// An answer counts for a forum tile in two cases: the expected decision comes from a tile, or the
// answer itself plays one. Only in the first case can it count as skipped.
void AIGame::countForumTile(const ActionInfo& action) {
  const ForumTileType source =
      model->GetSystem<SourcesSystem>().GetForumTileSource(model->GetExpected(action.PlayerID));
  if (source != ForumTileType::NoType) {
    ++(action.Skipped ? forumTiles[source].Skipped : forumTiles[source].Used);
  } else if (!action.ComponentDataList.empty() && action.ComponentDataList.front().Is<PlayForumTileA>()) {
    const Entity tile = action.ComponentDataList.front().As<PlayForumTileA>().ChoosenTile;
    ++forumTiles[model->GetComponentData<ForumTile>(tile).ForumTileType].Used;
  }
}

std::vector<PlayerType> AIGame::Levels() const {
  const auto& players = model->GetSystem<PlayersSystem>();
  std::vector<PlayerType> levels;
  for (int32_t seat = 0; seat < players.GetPlayersCount(); ++seat) levels.push_back(players.GetPlayerType(seat));
  return levels;
}

std::vector<int32_t> AIGame::Scores() const {
  std::vector<int32_t> scores(model->GetSystem<PlayersSystem>().GetPlayersCount());
  for (const PlayerScoringData& player : model->GetSystem<ScoringSystem>().GetScoring()) {
    // Scores are placed by player id, so the order of GetScoring doesn't matter; at throws if an
    // id is out of range.
    scores.at(player.PlayerID) = player.GetToalScore();
  }
  return scores;
}

// A partner of -1 means that the player is alone. A pair is listed once, at its lower seat, so the
// teams are sorted by their lowest seat: partners 0 and 2, and 1 and 3, give {0, 2}, {1, 3}.
std::vector<std::vector<int32_t>> AIGame::Teams() const {
  const auto& players = model->GetSystem<PlayersSystem>();
  std::vector<std::vector<int32_t>> teams;
  for (int32_t seat = 0; seat < players.GetPlayersCount(); ++seat) {
    const int32_t partner = players.GetPartnersId(seat);
    if (partner == -1) {
      teams.push_back({seat});
    } else if (seat < partner) {
      teams.push_back({seat, partner});
    }
  }
  return teams;
}

int32_t AIGame::Rounds() const {
  return model->GetSystem<TimelineSystem>().GetRoundNumber();
}

// The text holds the model only, in the form that the second constructor reads.
std::string AIGame::Save() const {
  return FromDictionaryToJson(model->toDict());
}

}  // namespace game
