#pragma once

#include "kit/online/systems/lobby/RoomLabels.h"
#include "kit/online/systems/play/IGameplaySystem_core.h"
#include "kit/online/systems/rooms/IActorsSystem_core.h"

namespace game::online::systems {

enum class AbandonReason_core : int32_t { Invalid, TimeLimitExceeded, Surrender };

class ICanGameBeStartedCheck_core {
public:
  virtual ~ICanGameBeStartedCheck_core() = default;
  virtual bool CanGameBeStarted() const = 0;
};

/// The room in which the user is. Outside of rooms, counts are -1 and everything else is empty.
class IRoomSystem_core : public ICanGameBeStartedCheck_core {
public:
  virtual IGameplaySystem_core& GameplaySystem() = 0;
  virtual IActorsSystem_core& ActorsSystem() = 0;

  /// Takes a seat for the user. Returns whether a request was started.
  virtual bool JoinGame(const std::string& actorName, const ActorCustomData_Core& actorCustomData) = 0;

  virtual std::optional<RoomLabel_core> GetRoomLabel() const = 0;
  virtual RoomCreationType GetRoomCreationType() const = 0;
  virtual MatchType_core GetMatchType() const = 0;
  virtual TimeLimit GetTimeLimitInRoom() const = 0;
  virtual bool IsLiveGame() const = 0;
  virtual bool IsGameStartedInRoomProps() const = 0;
  virtual bool IsLocalPlayerMasterClient() const = 0;
  virtual int32_t GetNumberOfPlayersInRoom() const = 0;
  virtual int32_t GetMaxNumberOfPlayersInRoom() const = 0;
  virtual int32_t GetNumberOfHumanPlayersInRoom() const = 0;
  virtual int32_t GetNumberOfAIPlayersInRoom() const = 0;
  virtual bool IsOnlyOneHumanLeft() const = 0;

  virtual std::vector<ActorInGameOrder> GetHumanActorsOrder() const = 0;
  virtual int64_t GetLastDoneMoveTimestamp() const = 0;
  /// The present game of the room as a text.
  virtual std::string GetRemoteSave() const = 0;

  virtual bool UpdateRoomPublicCustomData(const RoomPublicCustomData_Core& data) = 0;
  virtual bool UpdateRoomCustomData(const RoomCustomData_Core& data) = 0;

  virtual std::optional<DecisionData_core> GetCurrentDecisionData() const = 0;
  virtual void RequestSendVoteForDecisionOfId(int32_t decisionId, const DecisionVote_core& decisionVote) = 0;

  // Results of ranked games.
  /// The newest result that was made for this reason, by the players' numbers in the game.
  virtual std::map<int32_t, ActorGameResult> GetLatestScoringChanges(GameResultCreationReason reason) const = 0;
  virtual bool HasAnyUnseenGameResults() const = 0;
  virtual std::vector<GameResult> GetUnseenGameResults() const = 0;
  virtual std::optional<GameResult> GetGameResultOfId(int32_t gameResultId) const = 0;
  virtual bool RequestSendAcknowledgmentForGameResult(int32_t gameResultId) = 0;

  engine::Event<void()> OnGameHasStarted;
  engine::Event<void(const std::string& userId)> OnRoomOwnerChanged;
  engine::Event<void(const std::string& userId)> OnMasterClientChanged;
  engine::Event<void(const std::string& save)> OnGameSaveReceived;
  engine::Event<void()> OnGameSaveSent;
  /// Raised when the user has entered a room, and the state and the game of the room have arrived.
  engine::Event<void(const std::string& roomId)> OnJoinedToRoom;
  /// Raised when the user has got a seat.
  engine::Event<void()> OnJoinedGame;
  engine::Event<void(const std::string& userName)> OnOtherUserJoined;
  engine::Event<void(const std::string& userName)> OnOtherUserLeft;
  engine::Event<void(const ActorData_core& actorData)> OnOtherActorJoined;
  engine::Event<void(const ActorData_core& actorData)> OnOtherActorLeft;
  engine::Event<void(const ActorData_core& actorData, AbandonReason_core abandonReason)> OnOtherActorAbandoned;
  /// Raised when the server reports an error about the room. `error` is the key of the text for players; empty if they
  /// needn't see one.
  engine::Event<void(const std::string& error)> OnErrorOccured;
  engine::Event<void(const std::map<int32_t, ActorGameResult>& playersScoringChanges, int32_t gameResultId)>
      OnPlayersLeaderboardScoringChangesReceived;

  // The vote on a match that the matchmaker has found.
  engine::Event<void(int64_t endvoteTimestamp, const DecisionInRoomDefinitionCustomData_core& decisionCustomData)>
      OnMMTimerToAcceptStarted;
  // Misspelt: OnSuccessfullyVotedForDecisionOfID.
  engine::Event<void(int32_t decisionID, const DecisionVote_core& decisionVote)> OnSuccesfullyVotedForDecisionOfID;
  engine::Event<void(const std::string& userId, int32_t decisionID, const DecisionVote_core& decisionVote,
                     int32_t actorId)>
      OnPlayerVotedForDecision;
  engine::Event<void(bool matchAcceptedByAllPlayers)> OnMMVotingForMatchEnded;
  engine::Event<void()> OnPlayerLeftMMRoom;
  /// Raised in place of OnJoinedToRoom in a room of the matchmaker whose game hasn't started. The matchmaking system
  /// then takes a seat.
  engine::Event<void(const std::string& roomId)> OnSilentJoinedToMMRoom;
};

}  // namespace game::online::systems
