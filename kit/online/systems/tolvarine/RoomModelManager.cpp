/*
 * Runs the room's copy of the game: it turns move texts into MoveInfo, applies them to the model
 * and answers the room's questions about turns, players and results. Moves travel as std::any,
 * which moveOf unpacks, and queries without a game return a neutral value such as false, 0 or
 * Invalid. MakeMoveOnModel is where received moves change the copy; it checks them against the
 * room's seats and tells the caller whether the time limit has to start anew.
 */
#include "kit/online/systems/tolvarine/RoomModelManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/online/roomgame/MoveOrder.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game::online::systems {

namespace {

// The pointer form of any_cast returns null for an empty or foreign object instead of throwing, so
// callers have to check the result.
const MoveInfo* moveOf(const std::any& moveInfoObj) {
  return std::any_cast<MoveInfo>(&moveInfoObj);
}

/// Whether any player has to do an action that leaves him no choice, in a parallel turn (all players act at the same
/// time). The devices of the current player and of the master do such actions for others.
bool isAutomaticParallelActionExpected(const ReadableGame& game) {
  if (game.GetCurrentTurnType() != TurnType::Parallel) return false;
  return std::ranges::any_of(game.World().Entities(engine::With<CurrentActionTag, PlayerID>()),
                             [&](Entity action) { return IsParallelActionAutomatic(game, action); });
}

}  // namespace

GameModel* RoomModelManager::Game() const {
  // The cast isn't checked at run time, so whatever is put into OnlineGameModel must be a
  // GameModel. It passes null through, which the other methods test for.
  return static_cast<GameModel*>(OnlineGameModel.get());
}

std::unique_ptr<GameModelBase_core> RoomModelManager::GetGameModelFromString(const std::string& gameModelString) const {
  return ReadGame(gameModelString);
}

bool RoomModelManager::IsGameStartedInGameModel() const {
  return Game() && IsGameStarted(*Game());
}

bool RoomModelManager::IsGameEndedInGameModel() const {
  // EndGameFlagE is expected when all goods have been sold, after the last turn.
  return Game() && Game()->Expects<EndGameFlagE>(-1);
}

TurnType_core RoomModelManager::GetCurrentTurnType() const {
  if (!Game()) return TurnType_core::Invalid;
  // Turn types other than Parallel count as InSeries.
  return Game()->GetCurrentTurnType() == TurnType::Parallel ? TurnType_core::Parallel : TurnType_core::InSeries;
}

int32_t RoomModelManager::GetCurrentRoundNumberInGameModel() const {
  return Game() ? Game()->GetSystem<TimelineSystem>().GetRoundNumber() : 0;
}

game::PlayerType RoomModelManager::GetPlayerTypeFromInGameId(int32_t playerId) const {
  return Game() && playerId >= 0 ? Game()->GetSystem<PlayersSystem>().GetPlayerType(playerId)
                                 : game::PlayerType::Invalid;
}

bool RoomModelManager::IsControllerActionExpected() const {
  return Game() && game::IsControllerActionExpected(*Game());
}

bool RoomModelManager::IsAIActionExpected() const {
  return Game() && (game::IsAIActionExpected(*Game()) || isAutomaticParallelActionExpected(*Game()));
}

bool RoomModelManager::CanPlayerMakeMoveInGameModel(int32_t inGameId) const {
  if (!Game() || inGameId < 0) return false;
  // Besides the players whose action is expected, the current player may move while a forced
  // parallel action is open, because his device does it for others.
  return Game()->GetExpected(inGameId) ||
         (inGameId == Game()->GetCurrentPlayerId() && isAutomaticParallelActionExpected(*Game()));
}

std::vector<PlayerOrder_core> RoomModelManager::GetPlayersIDInMoveOrder(bool getHumansOnly) const {
  std::vector<PlayerOrder_core> order;
  if (!Game()) return order;
  const auto takesPart = [&](int32_t player) {
    // Without getHumansOnly the test accepts everybody, AI players included.
    return !getHumansOnly || GetPlayerTypeFromInGameId(player) == game::PlayerType::Human;
  };
  for (const auto& next : GetPlayersIdInMoveOrder(*Game(), takesPart)) order.push_back({next.PlayerID, next.Order});
  return order;
}

std::any RoomModelManager::ConvertStringToMoveInfoObject(const std::string& move) const {
  auto read = StringToMoveInfo(move);
  // Unreadable text becomes an empty object, which MakeMoveOnModel later answers with Failed.
  return read ? std::any(std::move(*read)) : std::any();
}

std::string RoomModelManager::GetMoveInfoStringFromMoveInfoObject(const std::any& moveInfoObj) const {
  const auto* move = moveOf(moveInfoObj);
  return move ? MoveInfoToString(*move) : "";
}

int32_t RoomModelManager::GetPlayerIDThatMadeMoveFromMoveInfoObject(const std::any& moveInfoObj) const {
  const auto* move = moveOf(moveInfoObj);
  // The first action stands for the whole move. A move without actions names nobody, hence -1.
  return move && !move->Actions.empty() ? move->Actions.front().PlayerID : -1;
}

std::any RoomModelManager::GetMoveInfoForConvertingPlayerType(const std::vector<int32_t>& playersInGameIds,
                                                              game::PlayerType /*playerTypeAfterConversion*/) const {
  MoveInfo all;
  for (const auto player : playersInGameIds) {
    // The actions for several players are joined into one move, in the order of the given ids. An
    // empty list gives a move without actions.
    for (auto& action : game::GetMoveInfoForConvertingPlayerType(player).Actions) all.Actions.push_back(action);
  }
  return all;
}

/// Returns the final places of the players. Partners have the same place.
std::vector<EndGamePlacesData_core> RoomModelManager::GetEndGamePlaces() const {
  std::vector<EndGamePlacesData_core> places;
  if (!Game()) return places;
  for (const auto& side : RankSides(*Game())) {
    // If players 0 and 2 are partners in first place, this adds {1, 0} and {1, 2}.
    for (const auto& player : side.Players) places.push_back({side.Place, player.PlayerID});
  }
  return places;
}

ModelOperationResult_core RoomModelManager::MakeMoveOnModel(const std::any& moveInfoObj, const MoveSender& sender) {
  const auto* move = moveOf(moveInfoObj);
  if (!Game() || !move) return ModelOperationResult_core::Failed;
  // These three values must be read before MakeReceivedMove changes the game, or the comparison
  // below would find no difference.
  const auto turnType = Game()->GetCurrentTurnType();
  const auto mover = Game()->GetCurrentPlayerId();
  const auto expected = Game()->GetExpectedPlayerId();
  const auto status = MakeReceivedMove(*Game(), seats(), {sender.PlayerInGameId, sender.IsMaster, *move});
  // A refused move is logged and reported through OnPerformActionFailed, and OnPerformedAction
  // isn't called for its actions.
  if (status != ActionStatus::OK) {
    DebugLogger_core::Log(fmt::format("The move of player {} is refused: {}", sender.PlayerInGameId, NameOf(status)));
    OnPerformActionFailed();
    return ModelOperationResult_core::Failed;
  }
  // The whole move has been made by now, so listeners see the game as it is after the last action,
  // even when told of the first.
  for (const auto& action : move->Actions) OnPerformedAction(*Game(), action);
  // If player 1 stays the current player but player 2 has to act next, the time limit is renewed.
  // In a parallel turn that change alone doesn't count, since the players act at the same time.
  const bool isNewPlayer = turnType != TurnType::Parallel && Game()->GetExpectedPlayerId() != expected;
  const bool isNewTurn =
      Game()->GetCurrentTurnType() != turnType || Game()->GetCurrentPlayerId() != mover || isNewPlayer;
  return isNewTurn ? ModelOperationResult_core::UpdateTimeLimit : ModelOperationResult_core::NoUpdateTimeLimitRequired;
}

}  // namespace game::online::systems
