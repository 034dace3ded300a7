#include "game/online/systems/tolvarine/RoomModelManager.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/online/roomgame/MoveOrder.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game::online::systems {

namespace {

const MoveInfo* moveOf(const std::any& moveInfoObj) {
  return std::any_cast<MoveInfo>(&moveInfoObj);
}

}  // namespace

std::unique_ptr<GameModelBase_core> RoomModelManager::GetGameModelFromString(const std::string& gameModelString) const {
  return ReadGame(gameModelString);
}

bool RoomModelManager::IsGameStartedInGameModel() const {
  return game() && IsGameStarted(*game());
}

bool RoomModelManager::IsGameEndedInGameModel() const {
  return game() && game()->GetSystem<GameDataSystem>().IsGameEnded();
}

TurnType_core RoomModelManager::GetCurrentTurnType() const {
  if (!game()) return TurnType_core::Invalid;
  return game()->GetCurrentTurnType() == TurnType::Parallel ? TurnType_core::Parallel : TurnType_core::InSeries;
}

int32_t RoomModelManager::GetCurrentRoundNumberInGameModel() const {
  return game() ? game()->GetSystem<TimelineSystem>().GetRoundNumber() : 0;
}

game::PlayerType RoomModelManager::GetPlayerTypeFromInGameId(int32_t playerId) const {
  return game() && playerId >= 0 ? game()->GetSystem<PlayersSystem>().GetPlayerType(playerId)
                                 : game::PlayerType::Invalid;
}

bool RoomModelManager::IsControllerActionExpected() const {
  return game() && game::IsControllerActionExpected(*game());
}

bool RoomModelManager::IsAIActionExpected() const {
  return game() && game::IsAIActionExpected(*game());
}

bool RoomModelManager::CanPlayerMakeMoveInGameModel(int32_t inGameId) const {
  return game() && inGameId >= 0 && game()->GetExpected(inGameId);
}

std::vector<PlayerOrder_core> RoomModelManager::GetPlayersIDInMoveOrder(bool getHumansOnly) const {
  std::vector<PlayerOrder_core> order;
  if (!game()) return order;
  const auto takesPart = [&](int32_t player) {
    return !getHumansOnly || GetPlayerTypeFromInGameId(player) == game::PlayerType::Human;
  };
  for (const auto& next : GetPlayersIdInMoveOrder(*game(), takesPart)) order.push_back({next.PlayerID, next.Order});
  return order;
}

std::any RoomModelManager::ConvertStringToMoveInfoObject(const std::string& move) const {
  auto read = StringToMoveInfo(move);
  return read ? std::any(std::move(*read)) : std::any();
}

std::string RoomModelManager::GetMoveInfoStringFromMoveInfoObject(const std::any& moveInfoObj) const {
  const auto* move = moveOf(moveInfoObj);
  return move ? MoveInfoToString(*move) : "";
}

int32_t RoomModelManager::GetPlayerIDThatMadeMoveFromMoveInfoObject(const std::any& moveInfoObj) const {
  const auto* move = moveOf(moveInfoObj);
  return move && !move->Actions.empty() ? move->Actions.front().PlayerID : -1;
}

std::any RoomModelManager::GetMoveInfoForConvertingPlayerType(const std::vector<int32_t>& playersInGameIds,
                                                              game::PlayerType /*playerTypeAfterConversion*/) const {
  MoveInfo all;
  for (const auto player : playersInGameIds) {
    for (auto& action : game::GetMoveInfoForConvertingPlayerType(player).Actions) all.Actions.push_back(action);
  }
  return all;
}

/// Partners share theirs.
std::vector<EndGamePlacesData_core> RoomModelManager::GetEndGamePlaces() const {
  std::vector<EndGamePlacesData_core> places;
  if (!game()) return places;
  for (const auto& side : RankSides(*game())) {
    for (const auto& player : side.Players) places.push_back({side.Place, player.PlayerID});
  }
  return places;
}

ModelOperationResult_core RoomModelManager::MakeMoveOnModel(const std::any& moveInfoObj, const MoveSender& sender) {
  const auto* move = moveOf(moveInfoObj);
  if (!game() || !move) return ModelOperationResult_core::Failed;
  const auto turnType = game()->GetCurrentTurnType();
  const auto mover = game()->GetCurrentPlayerId();
  const auto expected = game()->GetExpectedPlayerId();
  const auto status = MakeReceivedMove(*game(), seats(), {sender.PlayerInGameId, sender.IsMaster, *move});
  if (status != ActionStatus::OK) {
    DebugLogger_core::Log(fmt::format("The move of player {} is refused: {}", sender.PlayerInGameId, NameOf(status)));
    return ModelOperationResult_core::Failed;
  }
  const bool isNewPlayer = turnType != TurnType::Parallel && game()->GetExpectedPlayerId() != expected;
  const bool isNewTurn =
      game()->GetCurrentTurnType() != turnType || game()->GetCurrentPlayerId() != mover || isNewPlayer;
  return isNewTurn ? ModelOperationResult_core::UpdateTimeLimit : ModelOperationResult_core::NoUpdateTimeLimitRequired;
}

}  // namespace game::online::systems
