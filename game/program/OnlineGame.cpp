#include "game/program/OnlineGame.h"

#include <algorithm>

#include "game/rules/model/GameModel.h"

namespace game {

void OnlineGame::SetService(OnlineService& online) {
  service = &online;
  listen.Clear();
  auto& rooms = service->Rooms;
  auto& models = rooms.OnlineGameModelManager;
  listen(models.OnOtherPlayerMadeActions, [this](int32_t, const MoveInfo& move) { OnOtherPlayerMadeActions(move); });
  listen(models.OnErrorDuringProceedingMoves, [this](bool isRefused) { OnErrorDuringProceedingMoves(isRefused); });
  listen(models.OnCameBack, [this] { OnOtherPlayerLeft(); });
  listen(models.OnGameSaved, [this] { OnGameSaved(); });
  listen(rooms.OnOtherPlayerLeft, [this](const Seat&) { OnOtherPlayerLeft(); });
  listen(rooms.OnOtherPlayerAbandoned, [this](const Seat&) { OnOtherPlayerLeft(); });
  listen(rooms.OnOtherPlayerJoined, [this](const Seat&) { OnOtherPlayerJoined(); });
  listen(rooms.LiveGameComponent.OnTimerStarted, [this](int32_t player) { OnTimerStarted(player); });
  listen(rooms.LiveGameComponent.OnTimerWarningTriggered, [this] { OnTimerWarningTriggered(); });
  listen(service->Account.OnDisconnected, [this] { OnUserDisconnected(); });
  listen(service->Account.OnSessionRenewed,
         [this](bool success, const std::string& message) { OnRenewSessionnResult(success, message); });
}

void OnlineGame::OnUpdate() {
  if (!isServing) return;
  service->Service();
  // After leaving a room, the user still sees its game for a moment, so the last seats are kept.
  if (service->Rooms.IsInRoom()) seats = service->Rooms.Seats();
  // This device has become the master, and now has to play for the AI players. The event makes the game check whose
  // turn it is.
  const bool isMaster = IsLocalPlayerTemporaryOrNormalMasterClient();
  if (isMaster && !std::exchange(wasMaster, isMaster)) OnOtherPlayerLeft();
  wasMaster = isMaster;
}

const Seat* OnlineGame::findSeat(int32_t playerId) const {
  const auto seat = std::ranges::find(seats, playerId, &Seat::PlayerInGameID);
  return seat == seats.end() ? nullptr : &*seat;
}

std::string OnlineGame::GetCurrentRoomID() const {
  const auto* room = service->Rooms.Client().Room();
  return room ? room->Name : "";
}

bool OnlineGame::IsLocalPlayerTemporaryOrNormalMasterClient() const {
  return service->Rooms.Client().IsMaster();
}

int32_t OnlineGame::GetLocalPlayerInGameId() const {
  const auto own = std::ranges::find_if(seats, [](const Seat& seat) { return seat.IsLocal && !seat.IsAI(); });
  return own == seats.end() ? -1 : own->PlayerInGameID;
}

PlayerType OnlineGame::GetPlayerTypeFromPlayerInGameid(int32_t playerId) const {
  const Seat* const seat = findSeat(playerId);
  return seat ? seat->PlayerType : PlayerType::Invalid;
}

bool OnlineGame::IsPlayerWithGivenGameIdOnLine(int32_t playerId) const {
  const Seat* const seat = findSeat(playerId);
  return seat && seat->IsActive;
}

bool OnlineGame::IsGameEnededInRoomProps() const {
  return service->Rooms.CurrentRoom().value_or(RoomEntry()).GameIsEnded;
}

void OnlineGame::MarkCurrentRoomUnreadNotificationsAsRead() {
  service->Talk.MarkCurrentRoomNotificationsAsRead();
}

void OnlineGame::LeaveRoom(bool abandon) {
  service->Rooms.LeaveRoom(abandon);
}

bool OnlineGame::RenewSession(bool rejoinToRoom) {
  return service->Account.RenewSession(rejoinToRoom);
}

std::optional<Seat> OnlineGame::CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(int32_t playerId) const {
  const Seat* const seat = findSeat(playerId);
  return seat ? std::optional(*seat) : std::nullopt;
}

bool OnlineGame::CompareGameModels(const ReadableGame& local) const {
  return service->Rooms.OnlineGameModelManager.CompareGameModels(local);
}

bool OnlineGame::SendPlayerTurnInfo(const MoveInfo& move) {
  return service->Rooms.OnlineGameModelManager.SendPlayerTurnInfo(move);
}

bool OnlineGame::IsOwnMoveUnconfirmed() const {
  const bool isInterrupted = !IsConnectedAndInRoom() || service->Rooms.Client().IsServerSilent();
  return isInterrupted && service->Rooms.OnlineGameModelManager.IsUnconfirmed(GetLocalPlayerInGameId());
}

bool OnlineGame::IsLiveGame() const {
  return service->Rooms.LiveGameComponent.IsLiveGame();
}

bool OnlineGame::IsConnected() const {
  return service->Rooms.Client().IsConnected();
}

bool OnlineGame::IsConnectedAndInRoom() const {
  return service->Rooms.Client().State() == online::ClientState::InRoom;
}

std::unique_ptr<GameModelBase_core> OnlineGame::LoadGameModelFromServer() {
  service->Rooms.OnlineGameModelManager.ReloadGameModel();
  seats = service->Rooms.Seats();
  return service->Rooms.OnlineGameModelManager.GetCopy();
}

}  // namespace game
