#include "kit/online/systems/rooms/RoomSystem_core.h"

#include <fmt/format.h>

#include "game/foundation/Base64.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/PlayerTypes.h"
#include "game/foundation/StringZipper_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/systems/play/GameplaySystem_core.h"
#include "kit/online/systems/rooms/ActorsSystem_core.h"
#include "kit/online/systems/rooms/MatchStateOperator_core.h"

namespace game::online::systems {

namespace {

constexpr int32_t MostSaveParts = 10'000;

}  // namespace

RoomSystem_core::RoomSystem_core(const GameServer& server) : OnlineSystem_core(server) {}
RoomSystem_core::~RoomSystem_core() = default;

void RoomSystem_core::initSystem(const RoomCollaborators& collaborators) {
  systems.emplace(collaborators);
  listen(socket.ReceivedMatchState, [this](const MatchState& received) { onMatchStateReceived(received); });
  listen(socket.Closed, [this](bool) { onSocketClosed(); });
  listen(systems->Lobby.OnJoinedMatchAsync, [this](const std::string& roomId) { waitForRoom(roomId); });
  listen(systems->Lobby.OnRoomLeft, [this](const std::string&) { ClearRoomData(); });
  listen(systems->Actors.OnActorsInRoomDataChanged, [this] {
    if (IsLocalPlayerMasterClient() && !IsGameStartedInRoomProps()) UpdateRoomPublicCustomData();
  });
  systems->Gameplay.Setup(*this, systems->Actors);
  listen(systems->Gameplay.OnErrorDuringProceedingMoves,
         [this](const std::string&) { systems->Gameplay.LoadGameModelFromServer(); });
  standardMatchStateOperator = std::make_unique<MatchStateOperator_core>(*this, routines);
  if (systems->Interpreter) {
    matchmakingMatchStateOperator = std::make_unique<MatchmakingMatchStateOperator_core>(*this, routines);
  }
}

IGameplaySystem_core& RoomSystem_core::GameplaySystem() {
  return systems->Gameplay;
}

IActorsSystem_core& RoomSystem_core::ActorsSystem() {
  return systems->Actors;
}

const RoomState* RoomSystem_core::State() const {
  const auto* match = socket.CurrentMatch();
  return match ? &match->State : nullptr;
}

const std::string& RoomSystem_core::ShownName(const std::string& name) const {
  const auto shown = shownNames.find(name);
  return shown == shownNames.end() ? name : shown->second;
}

void RoomSystem_core::onMatchStateReceived(const MatchState& received) {
  const bool isOfMatchmaker = State() && State()->creationType == RoomCreationType::Automatchmaking &&
                              State()->label.lobbyState != RoomLobbyState::GameStarted;
  const auto& next = isOfMatchmaker ? matchmakingMatchStateOperator : standardMatchStateOperator;
  if (next) return next->ProcessReceivedMatchState(received.OpCode, received.State);
  DebugLogger_core::LogError("A room's message has arrived, and there is no MatchStateOperator for it");
}

void RoomSystem_core::waitForRoom(const std::string& roomId) {
  const auto isThere = [this] { return State() && GameSaveReceivedAtLeastOnce; };
  const auto tell = [this, roomId] {
    if (State()->creationType == RoomCreationType::Automatchmaking && !IsGameStartedInRoomProps()) {
      return OnSilentJoinedToMMRoom(roomId);
    }
    OnJoinedToRoom(roomId);
  };
  routines.Start(engine::Later(engine::Until(isThere), tell));
}

void RoomSystem_core::onSocketClosed() {
  saveParts.clear();
  systems->Gameplay.CleanupOnRoomLeft();
}

void RoomSystem_core::ClearRoomData() {
  GameSaveReceivedAtLeastOnce = false;
  shownNames.clear();
  saveParts.clear();
  systems->Gameplay.CleanupOnRoomLeft();
}

bool RoomSystem_core::isInRoom() const {
  return isConnected() && systems->Lobby.IsInRoom();
}

std::string RoomSystem_core::localUserId() const {
  const auto* session = systems->Session.Session();
  return session ? session->UserId : "";
}

std::optional<RoomLabel_core> RoomSystem_core::GetRoomLabel() const {
  if (!State()) return {};
  return systems->DataProvider.GetIRoomLabelFromRoomLabel(systems->Lobby.CurrentRoomID(), State()->label);
}

RoomCreationType RoomSystem_core::GetRoomCreationType() const {
  return State() ? State()->creationType : RoomCreationType::Invalid;
}

MatchType_core RoomSystem_core::GetMatchType() const {
  return State() ? State()->label.roomType : MatchType_core::Invalid;
}

TimeLimit RoomSystem_core::GetTimeLimitInRoom() const {
  return State() ? State()->label.timeLimit : TimeLimit::NoLimit;
}

bool RoomSystem_core::IsGameStartedInRoomProps() const {
  return isInRoom() && State() && State()->label.lobbyState >= RoomLobbyState::GameStarted;
}

bool RoomSystem_core::CanGameBeStarted() const {
  return isInRoom() && !IsGameStartedInRoomProps();
}

bool RoomSystem_core::IsLocalPlayerMasterClient() const {
  return isInRoom() && State() && !State()->masterClient.empty() && State()->masterClient == localUserId();
}

int32_t RoomSystem_core::GetNumberOfPlayersInRoom() const {
  return State() ? static_cast<int32_t>(State()->actorsData.actors.size()) : -1;
}

int32_t RoomSystem_core::GetMaxNumberOfPlayersInRoom() const {
  return State() ? State()->label.maxPlayers : -1;
}

int32_t RoomSystem_core::GetNumberOfHumanPlayersInRoom() const {
  if (!State()) return -1;
  return static_cast<int32_t>(std::ranges::count_if(State()->actorsData.actors, [](const auto& actor) {
    return actor.second.playerType == game::PlayerType::Human;
  }));
}

int32_t RoomSystem_core::GetNumberOfAIPlayersInRoom() const {
  if (!State()) return -1;
  return static_cast<int32_t>(std::ranges::count_if(State()->actorsData.actors,
                                                    [](const auto& actor) { return IsAI(actor.second.playerType); }));
}

std::vector<ActorInGameOrder> RoomSystem_core::GetHumanActorsOrder() const {
  return State() ? State()->humanActorsOrder : std::vector<ActorInGameOrder>();
}

int64_t RoomSystem_core::GetLastDoneMoveTimestamp() const {
  return State() ? State()->moveLimitTimestamp : 0;
}

std::string RoomSystem_core::GetRemoteSave() const {
  // The local copy of the game contains all moves, also those since the last saved game.
  return State() && !State()->save.empty() ? systems->Gameplay.OnlineGameModelManager().GetModelString() : "";
}

std::optional<DecisionData_core> RoomSystem_core::GetCurrentDecisionData() const {
  if (!State()) return {};
  const auto decision = State()->decisions.decisions.find(State()->decisions.nextDecisionId);
  return decision == State()->decisions.decisions.end() ? std::nullopt : std::optional(decision->second);
}

void RoomSystem_core::UpdateGameSaveFromResponse(const std::string& convertedStateUTF8) {
  if (convertedStateUTF8.empty()) return DebugLogger_core::LogError("The server has sent an empty saved game");
  const auto part = FromJson<GetGameSaveOpData_Response>(convertedStateUTF8);
  if (!part) return DebugLogger_core::LogError("GetGameSaveOpData_Response cannot be read");
  if (part->save.empty()) {
    saveParts.clear();
    GameSaveReceivedAtLeastOnce = true;
    return;
  }
  const bool isCountSound = part->partsCount > 0 && part->partsCount <= MostSaveParts;
  if (saveParts.empty() && isCountSound) saveParts.resize(static_cast<size_t>(part->partsCount));
  if (!isCountSound || std::ssize(saveParts) != part->partsCount || part->partId < 0 ||
      part->partId >= part->partsCount) {
    return DebugLogger_core::LogError("A saved game cannot be put together: the number of its parts is wrong.");
  }
  saveParts[static_cast<size_t>(part->partId)] = part->save;
  if (std::ranges::any_of(saveParts, &std::string::empty)) return;

  std::string save;
  for (const auto& saved : std::exchange(saveParts, {})) save += saved;
  try {
    StringZipper_core::Unzip(FromBase64(save));
  } catch (const std::exception& error) {
    return DebugLogger_core::LogError(fmt::format("A saved game of the room can't be read: {}", error.what()));
  }
  systems->Gameplay.LoadGameModelFromServer();
  GameSaveReceivedAtLeastOnce = true;
  OnGameSaveReceived(save);
}

std::string RoomSystem_core::ServerErrorKeyToLocalizationKey(const std::string& serverError) const {
  return serverError == "Player already joined." ? "LKey_AlreadInGame" : "";
}

bool RoomSystem_core::isUnseen(const std::optional<GameResult>& result) const {
  if (!result || result->creationReason < GameResultCreationReason::ActorKicked) return false;
  const auto seen = result->acknowledgements.find(localUserId());
  return seen == result->acknowledgements.end() || seen->second < 1;
}

std::vector<GameResult> RoomSystem_core::GetUnseenGameResults() const {
  std::vector<GameResult> unseen;
  if (!State()) return unseen;
  for (const auto& result : State()->gameResults) {
    if (isUnseen(result)) unseen.push_back(*result);
  }
  return unseen;
}

std::optional<GameResult> RoomSystem_core::GetGameResultOfId(int32_t gameResultId) const {
  const bool isThere = State() && gameResultId >= 0 && gameResultId < std::ssize(State()->gameResults);
  return isThere ? State()->gameResults[static_cast<size_t>(gameResultId)] : std::nullopt;
}

std::map<int32_t, ActorGameResult> RoomSystem_core::GetLatestScoringChanges(GameResultCreationReason reason) const {
  const GameResult* latest = nullptr;
  for (const auto& result : State() ? State()->gameResults : std::vector<std::optional<GameResult>>()) {
    if (!result || result->creationReason != reason) continue;
    if (result->creationTime > (latest ? latest->creationTime : 0)) latest = &*result;
  }
  std::map<int32_t, ActorGameResult> changes;
  if (!latest) return changes;
  for (const auto& [actorId, result] : latest->actorsResults) {
    changes.emplace(systems->Gameplay.GetActorInGameID(actorId), result);
  }
  return changes;
}

Task<bool> RoomSystem_core::send(RoomOpCode code, std::string record, std::string_view failure) {
  const auto roomId = systems->Lobby.CurrentRoomID();
  try {
    co_await socket.SendMatchState(roomId, code, record);
    co_return true;
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format("{} Data: , Message: {}", failure, error.what()));
  }
  co_return false;
}

bool RoomSystem_core::JoinGame(const std::string& actorName, const ActorCustomData_Core& actorCustomData) {
  const bool isOfMatchmaker = GetRoomCreationType() == RoomCreationType::Automatchmaking;
  if (!isOfMatchmaker && !CheckIfActorCustomDataIsLegalToJoin(actorCustomData)) return false;
  joinGame(actorName, actorCustomData);
  return true;
}

Task<> RoomSystem_core::joinGame(std::string actorName, ActorCustomData_Core actorCustomData) {
  const auto* session = systems->Session.Session();
  if (actorName.empty() && session) actorName = session->Username;
  if (actorName.empty()) actorName = ServerConsts::DefaultPlayerName;
  DebugLogger_core::Log(
      fmt::format("Trying to join game in room of id: {} as {}", systems->Lobby.CurrentRoomID(), actorName));
  if (!isInRoom()) co_return;
  const JoinGameOpData join{actorName, actorCustomData, GetUniqueValuesDict(actorCustomData)};
  const auto record = ToJson(join);
  co_await send(RoomOpCode::JOIN_GAME, record, "");
}

Task<bool> RoomSystem_core::StartGameInCurrentRoom(std::string save, std::map<int32_t, int32_t> inGameIds,
                                                   std::vector<ActorInGameOrder> playersOrder) {
  if (save.empty()) {
    DebugLogger_core::LogError("A game cannot start without its values");
    co_return false;
  }
  const StartGameOpData start{save, std::move(inGameIds)};
  const auto record = ToJson(start);
  const bool isStarted = co_await send(RoomOpCode::START_GAME, record, "The game can't start.");
  if (!isStarted) co_return false;
  co_return co_await UpdatePlayersOrder(playersOrder, true);
}

Task<bool> RoomSystem_core::SendMoveInfoToServer(std::string moveInfo) {
  if (!isInRoom() || moveInfo.empty()) {
    DebugLogger_core::LogError("A move cannot be sent: the user is in no room.");
    co_return false;
  }
  const MoveInfoOpData move{std::move(moveInfo), "", false};
  const auto record = ToJson(move);
  co_return co_await send(RoomOpCode::MOVE_INFO, record, "A move could not be sent to the server.");
}

Task<bool> RoomSystem_core::SendNewSaveToServer(std::string save) {
  if (!IsLocalPlayerMasterClient()) {
    DebugLogger_core::LogError("Only the room's master sends saved games");
    co_return false;
  }
  const SaveGameOpData saving{save};
  const auto record = ToJson(saving);
  const bool isSaved = co_await send(RoomOpCode::SAVE_GAME, record, "A saved game could not be sent to the server.");
  if (!isSaved) co_return false;
  GameSaveReceivedAtLeastOnce = true;
  saveParts.clear();
  OnGameSaveSent();
  co_return true;
}

Task<bool> RoomSystem_core::UpdatePlayersOrder(std::vector<ActorInGameOrder> playersOrder,
                                               bool updateTimeLimitTimestamp) {
  const UpdateActorsInGameOrderOpData order{std::move(playersOrder), updateTimeLimitTimestamp};
  const auto record = ToJson(order);
  co_return co_await send(RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER, record,
                          "The order of the players could not be sent.");
}

Task<bool> RoomSystem_core::UpdateAIActorsList(std::vector<int32_t> aiActors) {
  const UpdateAIActorsListOpData list{std::move(aiActors)};
  const auto record = ToJson(list);
  co_return co_await send(RoomOpCode::UPDATE_AI_ACTORS_LIST, record, "The list of AI players could not be sent.");
}

Task<bool> RoomSystem_core::SendGameEndedEvent(std::vector<EndGamePlace> endGamePlaces) {
  const EndGameOpData end{std::move(endGamePlaces)};
  const auto record = ToJson(end);
  co_return co_await send(RoomOpCode::END_GAME, record,
                          IsLocalPlayerMasterClient() ? "The end of the game wasn't taken." : "");
}

bool RoomSystem_core::UpdateRoomPublicCustomData(const RoomPublicCustomData_Core& data) {
  if (!data.IsThere() || !isInRoom()) return false;
  send(RoomOpCode::UPDATE_CUSTOM_PUBLIC_ROOM_DATA, ToJson(UpdateCustomPublicRoomDataOpData{data}), "");
  return true;
}

bool RoomSystem_core::UpdateRoomCustomData(const RoomCustomData_Core& data) {
  if (!data.IsThere() || !isInRoom()) return false;
  send(RoomOpCode::UPDATE_CUSTOM_ROOM_DATA, ToJson(UpdateCustomRoomDataOpData{data}), "");
  return true;
}

void RoomSystem_core::RequestSendVoteForDecisionOfId(int32_t decisionId, const DecisionVote_core& decisionVote) {
  if (State() && decisionId == State()->decisions.nextDecisionId) vote(decisionId, decisionVote);
}

Task<> RoomSystem_core::vote(int32_t decisionId, DecisionVote_core decisionVote) {
  const VoteOnDecisionOpData voting{decisionId, decisionVote};
  const auto record = ToJson(voting);
  const bool isTaken = co_await send(RoomOpCode::VOTE_ON_DECISION, record, "A vote could not be sent");
  if (isTaken) OnSuccesfullyVotedForDecisionOfID(decisionId, decisionVote);
}

bool RoomSystem_core::RequestSendAcknowledgmentForGameResult(int32_t gameResultId) {
  const bool isThere = State() && gameResultId >= 0 && gameResultId < std::ssize(State()->gameResults);
  if (!isThere) return false;
  if (isConnected()) {
    send(RoomOpCode::GAME_RESULT_ACKNOWLEDGMENT, ToJson(GameResultAcknowledgementOpData{gameResultId}), "");
  }
  return true;
}

}  // namespace game::online::systems
