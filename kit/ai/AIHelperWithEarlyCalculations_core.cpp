#include "kit/ai/AIHelperWithEarlyCalculations_core.h"

#include <algorithm>

#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

/// How many moves are searched ahead. Without a limit, a game with only AI players left would be played to its end.
constexpr size_t MostEarlyMoves = 6;

bool play(GameModel& model, const MoveInfo& move) {
  const auto actions = model.GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(move).Actions;
  return std::ranges::all_of(actions,
                             [&](const ActionInfo& action) { return model.MakeMove(action) == ActionStatus::OK; });
}

bool isAI(const GameModel& model, int32_t playerId) {
  const auto& players = model.GetSystem<PlayersSystem>();
  return players.GetPlayerEntityWithID(playerId) && players.GetPlayerType(playerId) != PlayerType::Human;
}

}  // namespace

void AIHelperWithEarlyCalculations_core::RequestMoveInfoForPlayer(int32_t playerId) {
  wantedPlayer = playerId;
  StartRoutine(answerNextFrame());
}

engine::Routine AIHelperWithEarlyCalculations_core::answerNextFrame() {
  co_await engine::NextFrame();
  answer();
}

void AIHelperWithEarlyCalculations_core::NotifyOnMadeMove(const GameModel& model) {
  if (requestsLocked || (IsMasterClient && !IsMasterClient())) return;
  const auto done = model.GetMoveInfoFromMoveEntity(model.GetLastDoneMoveEntity(-1));
  // The cached moves assume that no human player moves in between.
  if (done && !isAI(model, done->PlayerID)) forget();
  if (!running && cachedAIMoves.empty()) startFrom(model);
}

void AIHelperWithEarlyCalculations_core::invokeOnAIPlayerTurnCalculationReady(const MoveInfo& move) {
  running = false;
  if (aiGameModel) {
    const int32_t player = aiGameModel->GetExpectedPlayerId();
    const bool isPossible = !move.Actions.empty() && play(*aiGameModel, move);
    cachedAIMoves.push_back({player, isPossible ? move : MoveInfo()});
    if (!isPossible) aiGameModel.reset();
  }
  answer();
  tryToContinueMakingMoves();
}

void AIHelperWithEarlyCalculations_core::answer() {
  const GameModel* const model = GameModel::Instance();
  if (!wantedPlayer || !model) return;
  if (!cachedAIMoves.empty()) {
    const EarlyMove& next = cachedAIMoves.front();
    if (next.PlayerId != *wantedPlayer || !play(*ai::CopyOf(*model), next.Move)) forget();
  }
  if (cachedAIMoves.empty()) {
    if (!running) startFrom(*model);
    return;
  }
  const EarlyMove next = std::move(cachedAIMoves.front());
  cachedAIMoves.pop_front();
  wantedPlayer.reset();
  requestsLocked = true;
  OnAIPlayerTurnCalculationReady(next.PlayerId, next.Move);
  requestsLocked = false;
}

void AIHelperWithEarlyCalculations_core::startFrom(const GameModel& model) {
  aiGameModel = ai::CopyOf(model);
  tryToContinueMakingMoves();
}

void AIHelperWithEarlyCalculations_core::tryToContinueMakingMoves() {
  if (running || !aiGameModel || cachedAIMoves.size() >= MostEarlyMoves) return;
  const int32_t player = aiGameModel->GetExpectedPlayerId();
  if (!isAI(*aiGameModel, player)) return;
  running = true;
  requestMoveForPlayer(player, *aiGameModel);
}

void AIHelperWithEarlyCalculations_core::forget() {
  cachedAIMoves.clear();
  aiGameModel.reset();
}

}  // namespace game
