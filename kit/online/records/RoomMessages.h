#pragma once

#include "kit/online/records/RoomState.h"

// The messages of a room between clients and the game server. Each is a code and a record as JSON. An actor is a seat,
// taken by a user or an AI player. The master is the user whose device saves the game and moves for AI players.

namespace game::online::systems {

enum class RoomOpCode : int64_t {
  // Before the game.
  START_GAME = 1001,
  JOIN_GAME,
  ADD_AI_ACTOR,
  UPDATE_AI_ACTOR,
  REMOVE_AI_ACTOR,
  INVITE_PLAYER,
  CLOSE_MATCHMAKING,
  // During the game.
  SAVE_GAME = 2001,
  END_GAME,
  MOVE_INFO,
  UPDATE_ACTORS_IN_GAME_ORDER,
  ACTOR_KICKED,
  UPDATE_AI_ACTORS_LIST,
  TIME_LIMIT_WARNING,
  NEW_GAME_RESULT_ESTABLISHED,
  SUBMIT_STATISTICS,
  GAME_END_SEEN,
  // At any time.
  ABANDON_GAME = 3001,
  UPDATE_ACTOR_PROPERTIES,
  CHAT_MESSAGE,
  GET_ROOM_STATE,
  GET_GAME_SAVE,
  OP_FAILURE,
  ROOM_OWNER_CHANGED,
  ROOM_MASTER_CLIENT_CHANGED,
  UPDATE_CUSTOM_PUBLIC_ROOM_DATA,
  USER_JOINED_ROOM,
  USER_LEFT_ROOM,
  UPDATE_CUSTOM_ROOM_DATA,
  START_DECISION_PROCESS_WITH_TIMELIMIT,
  VOTE_ON_DECISION,
  END_DECISION_PROCESS_WITH_TIMELIMIT,
  DECISION_TIME_RUN_OUT,
  GAME_RESULT_ACKNOWLEDGMENT,
};

struct OpDataFailureResponse {
  RoomOpCode roomOpCode{};
  std::string error = {};
};

struct StartGameOpData {
  std::string save = {};
  /// The number of each actor among the players of the game, by actor id.
  std::map<int32_t, int32_t> actorsInGameId = {};
};
struct StartGameOpData_Response {
  std::map<int32_t, int32_t> actorsInGameId = {};
};

struct JoinGameOpData {
  std::string actorName = {};
  ActorCustomData_Core actorCustomData = {};
  /// Values that no other actor of the room may have, by kind. The game defines the kinds.
  std::map<int32_t, int32_t> actorUniques = {};
};
struct JoinGameOpData_Response {
  ActorData actorData = {};
};

struct AddAIActorOpData {
  std::string actorName = {};
  PlayerType playerType = PlayerType::Invalid;
  ActorCustomData_Core actorCustomData = {};
  std::map<int32_t, int32_t> actorUniques = {};
};
struct AddAIActorOpData_Response {
  ActorData actorData = {};
};

/// Changes the data of an actor. Empty fields change nothing.
struct UpdateAIActorOpData {
  int32_t actorId = 0;
  std::string actorName = {};
  std::optional<PlayerType> playerType = {};
  ActorCustomData_Core actorCustomData = {};
};

struct RemoveAIActorOpData {
  int32_t actorId = 0;
};

struct SaveGameOpData {
  std::string save = {};
};

struct MoveInfoOpData {
  std::string move = {};
  /// Set by the server: the sender of the move, and whether he was the room's master then.
  std::string userId = {};
  bool userWasMaster = false;
};

struct UpdateActorsInGameOrderOpData {
  std::vector<ActorInGameOrder> humanActorsOrder = {};
  /// Whether the time limit for a move starts anew.
  bool updateTimeLimitTimestamp = false;
};
struct UpdateActorsInGameOrderOpData_Response {
  std::vector<ActorInGameOrder> humanActorsOrder = {};
  int64_t moveLimitTimestamp = 0;
};

/// Changes the data of an actor. Empty fields change nothing.
struct UpdateActorPropertiesOpData {
  int32_t actorId = 0;
  std::string actorName = {};
  ActorCustomData_Core actorCustomData = {};
};

struct ActorKickedOpData_Response {
  std::vector<int32_t> actorIds = {};
  ActorKickReason reason = ActorKickReason::Invalid;
};

/// From the server to the room's master: the actors whom he has to turn into AI players. From the master to the server:
/// the actors who have become AI players.
struct UpdateAIActorsListOpData {
  std::vector<int32_t> actorIds = {};
};

struct TimeLimitWarningOpData {
  std::vector<int32_t> actorIds = {};
  int64_t moveLimitTimestamp = 0;
};

struct AbandonGameOpData_Response {
  int32_t actorId = 0;
  std::string userId = {};
};

struct GetRoomStateOpData_Response {
  RoomState state = {};
};

/// One part of a saved game.
struct GetGameSaveOpData_Response {
  std::string save = {};
  int32_t partId = 0;
  int32_t partsCount = 0;
};

struct UpdateCustomPublicRoomDataOpData {
  RoomPublicCustomData_Core customData = {};
};
struct UpdateCustomRoomDataOpData {
  RoomCustomData_Core customData = {};
};

struct RoomOwnerChanged_Response {
  std::string roomOwner = {};
};
struct MasterClientChanged_Response {
  std::string masterClient = {};
};

struct UserJoinRoom_Response {
  std::optional<UserPresence> userPresence = {};
  std::optional<int32_t> actorId = {};
};
struct UserLeftRoom_Response {
  std::optional<UserPresence> userPresence = {};
  std::optional<int32_t> actorId = {};
};

struct SendInvitationOpData {
  std::string userId = {};
};
struct SendInvitationOpData_Response {
  std::string userId = {};
};

struct NewGameResultEstablishedOpData {
  int32_t gameResultId = 0;
  std::optional<GameResult> gameResult = {};
};
struct GameResultAcknowledgementOpData {
  int32_t gameResultId = 0;
};
struct GameResultAcknowledgementOpData_Response {
  int32_t gameResultId = 0;
  std::string userId = {};
  int64_t ackTimestamp = 0;
};

struct StartDecisionProcessOpData {
  DecisionInRoomDefinition_core decisionDefinition = {};
};
struct StartDecisionProcessOpData_Response {
  DecisionData_core decision = {};
};
struct VoteOnDecisionOpData {
  int32_t decisionId = 0;
  DecisionVote_core vote = {};
};
struct VoteOnDecisionOpData_Response {
  int32_t decisionId = 0;
  DecisionVote_core vote = {};
  std::string userId = {};
  int32_t actorId = 0;
};
struct EndDecisionProcessOpData {
  int32_t decisionId = 0;
  EndDecisionCustomData_core customData = {};
};
struct DecisionTimeHasRunOutOpData {
  int32_t decisionId = 0;
};

struct EndGamePlace {
  int32_t actorId = 0;
  int32_t place = 0;

  friend auto operator<=>(const EndGamePlace&, const EndGamePlace&) = default;
};
struct EndGameOpData {
  std::vector<EndGamePlace> endGameActorPlaces = {};
};
/// The result of a ranked game on the device of one user.
struct GameEndSeenOpData {
  std::string userId = {};
  std::vector<EndGamePlace> endGameActorPlaces = {};
  int64_t timestamp = 0;

  friend bool operator==(const GameEndSeenOpData&, const GameEndSeenOpData&) = default;
};
struct EndGameOpData_Response {
  int64_t roomEndGameTimestamp = 0;
};

struct ChatMessageOpData {
  std::string chatMessage = {};
  ChatMessageCustomData_Core chatCustomData = {};
};

/// Changes of statistics: the recorded values by the name of the statistic.
using StatisticChanges = std::map<std::string, std::vector<float>>;

struct SubmitStatisticsOpData {
  StatisticChanges gameStatistics = {};
  std::map<int32_t, StatisticChanges> actorsStatistics = {};
};

}  // namespace game::online::systems
