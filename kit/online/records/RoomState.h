#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/foundation/Enums.h"
#include "kit/online/records/CustomData.h"

// The state of a room in the second layer of online play. The fields are named as in the JSON, and enumerations are
// sent as numbers. Times are in milliseconds since 1970.

namespace game::online::systems {

/// The leagues of ranked play. The values are bit flags, because a room may be open to several leagues.
enum class League : int32_t { None = 0, Bronze = 1, Silver = 2, Gold = 4, Platinum = 8, Diamond = 16, All = 31 };
/// The time for one move, in milliseconds.
enum class TimeLimit : int32_t {
  NoLimit = 0,
  FiveMinutes = 300'000,
  OneDay = 86'400'000,
  TwoDays = 172'800'000,
  ThreeDays = 259'200'000,
  OneWeek = 604'800'000,
};
enum class MatchType_core : int32_t { Invalid, Normal, Ranked };
enum class RoomLobbyState : int32_t { Invalid, Open, Full, GameStarted, GameEnded };
enum class RoomCreationType : int32_t { Invalid, CreatedByUser, Automatchmaking };
enum class GameResultCreationReason : int32_t { Invalid, GameEnded, ActorKicked, ActorAbandonGame };
enum class ExpectedActorState : int32_t { Invalid, Expected, Entered, Blocked, Kicked };
// Misspelt: PermanentlyLeft.
enum class ActorState : int32_t { Invalid, Joined, CreatedAsAI, ConvertedIntoAI, PernamentlyLeft };
enum class ActorKickReason : int32_t {
  Invalid,
  TimeLimitExeeded,  // Misspelt: TimeLimitExceeded.
  NoVoteOnDecision,
  LeftRoomAsExpectedBeforeGameStarted,
};
enum class HumanActorGameResultType : int32_t { Invalid, NotApplicable, Final, NonFinal };
enum class InvitationStatus : int32_t { Invalid, Sent, Accepted, Declined, Expired };
enum class DecisionState : int32_t { Invalid, AwaitingUsersVotes, TimeForDecisionHasRunOut, DecisionProcessEnded };
enum class DecisionNoVoteEffect : int32_t { Invalid, NoEffect, KickNoVoteActors };
enum class DecisionEndMaker : int32_t { Invalid, RoomOwner, MasterClient };
enum class DecisionVoters : int32_t { Invalid, All, AllActors };
enum class DecisionChangeVotePermit : int32_t { Invalid, Always, Never };
enum class DecisionVoteType : int32_t { Invalid, Approve, Reject, NoVote };

/// The part of a room that is shown in public lists.
struct RoomLabel {
  RoomLobbyState lobbyState = RoomLobbyState::Invalid;
  std::string name = {};
  League league = League::None;
  bool passwordProtected = false;
  int32_t maxPlayers = 0;
  int32_t actorsCount = 0;
  TimeLimit timeLimit = TimeLimit::NoLimit;
  bool spectatorsAllowed = false;
  RoomPublicCustomData_Core customData = {};
  MatchType_core roomType = MatchType_core::Invalid;

  friend bool operator==(const RoomLabel&, const RoomLabel&) = default;
};

/// An actor: a seat of the room, taken by a user or an AI player.
struct ActorData {
  std::string userId = {};
  int32_t actorId = 0;
  std::string actorName = {};
  PlayerType playerType = PlayerType::Invalid;
  /// The number of the actor among the players of the game; -1 before the game starts.
  int32_t actorInGameID = -1;
  ActorCustomData_Core actorCustomData = {};
  ActorState actorState = ActorState::Invalid;
  /// The former user of the seat, if he has left for good or was kicked.
  std::string kickedUserId = {};

  friend bool operator==(const ActorData&, const ActorData&) = default;
};

struct ActorsInRoomData {
  int32_t nextActorId = 0;
  std::map<int32_t, ActorData> actors = {};

  friend bool operator==(const ActorsInRoomData&, const ActorsInRoomData&) = default;
};

struct UserPresence {
  std::string userId = {};
  std::string sessionId = {};
  std::string username = {};

  friend bool operator==(const UserPresence&, const UserPresence&) = default;
};

struct InvitedPlayerID {
  std::string userId = {};
  InvitationStatus currentInvitationStatus = InvitationStatus::Invalid;

  friend bool operator==(const InvitedPlayerID&, const InvitedPlayerID&) = default;
};

struct InvitedPlayersData {
  std::vector<InvitedPlayerID> players = {};

  friend bool operator==(const InvitedPlayersData&, const InvitedPlayersData&) = default;
};

/// The place of an actor in the order of moves. Actors with the same order move at the same time; those with order 0
/// move now.
struct ActorInGameOrder {
  int32_t actorId = 0;
  int32_t order = 0;

  friend bool operator==(const ActorInGameOrder&, const ActorInGameOrder&) = default;
};

/// A user for whom the matchmaker has made this room.
struct ExpectedActorData {
  std::string userId = {};
  ExpectedActorState actorState = ExpectedActorState::Invalid;
  std::map<std::string, std::string> matchMakerPreferenceProperties = {};

  friend bool operator==(const ExpectedActorData&, const ExpectedActorData&) = default;
};

struct DecisionVote_core {
  DecisionVoteType voteType = DecisionVoteType::Invalid;
  PlayerDecisionCustomData_core customData = {};

  friend bool operator==(const DecisionVote_core&, const DecisionVote_core&) = default;
};

struct DecisionInRoomDefinition_core {
  DecisionNoVoteEffect noVoteEffect = DecisionNoVoteEffect::Invalid;
  DecisionEndMaker decisionEndMaker = DecisionEndMaker::Invalid;
  DecisionVoters allowedToVote = DecisionVoters::Invalid;
  DecisionChangeVotePermit changeVotePermit = DecisionChangeVotePermit::Invalid;
  int64_t timeForVote = 0;
  DecisionInRoomDefinitionCustomData_core customData = {};

  friend bool operator==(const DecisionInRoomDefinition_core&, const DecisionInRoomDefinition_core&) = default;
};

struct DecisionData_core {
  int32_t decisionId = 0;
  DecisionState decisionState = DecisionState::Invalid;
  DecisionInRoomDefinition_core decisionDefinition = {};
  std::map<std::string, DecisionVote_core> votes = {};
  int64_t endVoteTimestamp = 0;

  friend bool operator==(const DecisionData_core&, const DecisionData_core&) = default;
};

struct DecisionsInRoomData_core {
  /// The id of the present decision, not of the next one. The JSON fixes the name.
  int32_t nextDecisionId = 0;
  std::map<int32_t, DecisionData_core> decisions = {};

  friend bool operator==(const DecisionsInRoomData_core&, const DecisionsInRoomData_core&) = default;
};

/// The result of a player in a ranked game, and how it has changed his score and rank.
struct ActorGameResult {
  int32_t place = 0;
  int32_t rankAfterGame = 0;
  int32_t scoreAfterGame = 0;
  int32_t deltaRank = 0;
  int32_t deltaScore = 0;
  HumanActorGameResultType humanActorGameResultType = HumanActorGameResultType::Invalid;

  friend bool operator==(const ActorGameResult&, const ActorGameResult&) = default;
};

struct GameResult {
  int32_t resultId = 0;
  int64_t creationTime = 0;
  GameResultCreationReason creationReason = GameResultCreationReason::Invalid;
  std::map<int32_t, ActorGameResult> actorsResults = {};
  /// When each user has seen the result, by user id.
  std::map<std::string, int64_t> acknowledgements = {};

  friend bool operator==(const GameResult&, const GameResult&) = default;
};

struct ChatMessageCustomData_Core {
  std::string foo = {};
  int64_t number = 0;

  friend bool operator==(const ChatMessageCustomData_Core&, const ChatMessageCustomData_Core&) = default;
};

struct ChatMessageOpData_Response {
  std::string userId = {};
  std::string chatMessage = {};
  int64_t creationTime = 0;
  ChatMessageCustomData_Core chatCustomData = {};

  friend bool operator==(const ChatMessageOpData_Response&, const ChatMessageOpData_Response&) = default;
};

struct RoomState {
  RoomLabel label = {};
  /// The saved game, compressed and then encoded as Base64.
  std::string save = {};
  RoomCustomData_Core customData = {};
  /// The users who are in the room now, by user id.
  std::map<std::string, UserPresence> presences = {};
  ActorsInRoomData actorsData = {};
  std::string roomOwner = {};
  std::string masterClient = {};
  InvitedPlayersData invitationsData = {};
  std::vector<ActorInGameOrder> humanActorsOrder = {};
  /// When the time limit for the present move started to run. Despite its name, this value isn't the end of that time.
  /// Before the game starts, it is the time at which the room was made.
  int64_t moveLimitTimestamp = 0;
  std::vector<ChatMessageOpData_Response> chatMessageHistory = {};
  std::map<std::string, ExpectedActorData> expectedActors = {};
  RoomCreationType creationType = RoomCreationType::Invalid;
  DecisionsInRoomData_core decisions = {};
  /// The results of ended games. The index is the id of the result, and entries may be empty.
  std::vector<std::optional<GameResult>> gameResults = {};

  friend bool operator==(const RoomState&, const RoomState&) = default;
};

struct RoomCreationData {
  std::string displayName = {};
  int32_t maxPlayers = 0;
  bool passwordProtected = false;
  std::string password = {};
  bool spectatorsAllowed = false;
  TimeLimit timeLimit = TimeLimit::NoLimit;
  League league = League::None;
  MatchType_core matchType_Core = MatchType_core::Invalid;
};

struct ActorIdNamePair {
  int32_t actorId = 0;
  std::string actorName = {};

  friend bool operator==(const ActorIdNamePair&, const ActorIdNamePair&) = default;
};

/// An entry in the list of the rooms in which a user has a seat.
struct MatchDataInUserGames {
  RoomLabel label = {};
  int32_t actorId = 0;
  /// The actors whose turn it is.
  std::vector<ActorIdNamePair> currentActors = {};
  int64_t moveLimitTimestamp = 0;
};

}  // namespace game::online::systems
