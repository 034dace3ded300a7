#pragma once

#include "kit/online/systems/lobby/ILobbySystem_core.h"
#include "kit/online/systems/lobby/RoomDataProvider_core.h"
#include "kit/online/systems/matchmaking/IMatchmakingSystem_core.h"
#include "kit/online/systems/people/IChatSystem_core.h"
#include "kit/online/systems/profanity/IProfanitySystem_core.h"
#include "kit/online/systems/rooms/IRoomSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

class ActorsSystem_core;
class GameplaySystem_core;
class MatchStateOperator_core;

/// With whom the room system and its operators work.
struct RoomCollaborators {
  GameplaySystem_core& Gameplay;
  ActorsSystem_core& Actors;
  ILobbySystem_core& Lobby;
  const ISessionProvider_core& Session;
  const RoomDataProvider_core& DataProvider;
  IProfanitySystem_core& Profanity;
  /// Null where nobody hears what is said in rooms.
  IChatInternalSystem_core* Chat = nullptr;
  /// Null where the game has no matchmaker.
  IMatchmakingInternalSystem_core* Matchmaking = nullptr;
  const IMatchmakingQueryDataInterpreter_core* Interpreter = nullptr;
};

/// Tells what happens in the room, message by message, and sends what is to change in it. Its state is that of the
/// socket's match, with the whole step in which a message came. A game derives from it and says what its rooms are.
class RoomSystem_core : public OnlineSystem_core, public IRoomSystem_core {
public:
  explicit RoomSystem_core(const GameServer& server);
  ~RoomSystem_core() override;

  void initSystem(const RoomCollaborators& collaborators);
  const RoomCollaborators& Systems() const { return *systems; }

  /// Null outside of rooms.
  const systems::RoomState* State() const;
  /// An actor's name, fit to be shown.
  const std::string& ShownName(const std::string& name) const;
  void SetShownName(const std::string& name, std::string shown) { shownNames[name] = std::move(shown); }

  // IRoomSystem_core
  IGameplaySystem_core& GameplaySystem() override;
  IActorsSystem_core& ActorsSystem() override;
  bool JoinGame(const std::string& actorName, const ActorCustomData_Core& actorCustomData) override;
  std::optional<RoomLabel_core> GetRoomLabel() const override;
  RoomCreationType GetRoomCreationType() const override;
  MatchType_core GetMatchType() const override;
  TimeLimit GetTimeLimitInRoom() const override;
  bool IsLiveGame() const override { return GetTimeLimitInRoom() == TimeLimit::FiveMinutes; }
  bool IsGameStartedInRoomProps() const override;
  bool CanGameBeStarted() const override;
  bool IsLocalPlayerMasterClient() const override;
  int32_t GetNumberOfPlayersInRoom() const override;
  int32_t GetMaxNumberOfPlayersInRoom() const override;
  int32_t GetNumberOfHumanPlayersInRoom() const override;
  int32_t GetNumberOfAIPlayersInRoom() const override;
  bool IsOnlyOneHumanLeft() const override { return GetNumberOfHumanPlayersInRoom() == 1; }
  std::vector<ActorInGameOrder> GetHumanActorsOrder() const override;
  int64_t GetLastDoneMoveTimestamp() const override;
  std::string GetRemoteSave() const override;
  bool UpdateRoomPublicCustomData(const RoomPublicCustomData_Core& data) override;
  bool UpdateRoomCustomData(const RoomCustomData_Core& data) override;
  std::optional<DecisionData_core> GetCurrentDecisionData() const override;
  void RequestSendVoteForDecisionOfId(int32_t decisionId, const DecisionVote_core& decisionVote) override;
  std::map<int32_t, ActorGameResult> GetLatestScoringChanges(GameResultCreationReason reason) const override;
  bool HasAnyUnseenGameResults() const override { return !GetUnseenGameResults().empty(); }
  std::vector<GameResult> GetUnseenGameResults() const override;
  std::optional<GameResult> GetGameResultOfId(int32_t gameResultId) const override;
  bool RequestSendAcknowledgmentForGameResult(int32_t gameResultId) override;

  // For the gameplay system. Each answers whether the room has taken it.
  Task<bool> StartGameInCurrentRoom(std::string save, std::map<int32_t, int32_t> inGameIds,
                                    std::vector<ActorInGameOrder> playersOrder);
  Task<bool> SendMoveInfoToServer(std::string moveInfo);
  Task<bool> SendNewSaveToServer(std::string save);
  Task<bool> UpdatePlayersOrder(std::vector<ActorInGameOrder> playersOrder, bool updateTimeLimitTimestamp);
  Task<bool> UpdateAIActorsList(std::vector<int32_t> aiActors);
  Task<bool> SendGameEndedEvent(std::vector<EndGamePlace> endGamePlaces);

  /// The room's game is there, and no further part of it is on its way.
  bool IsSaveFilled() const { return State() && !State()->save.empty() && saveParts.empty(); }
  void UpdateGameSaveFromResponse(const std::string& convertedStateUTF8);
  void ClearRoomData();
  /// A key of a text; empty where the player needn't know.
  virtual std::string ServerErrorKeyToLocalizationKey(const std::string& serverError) const;

  // What only the game knows.
  virtual bool CheckIfActorCustomDataIsLegalToJoin(const ActorCustomData_Core& actorCustomData) const = 0;
  /// The master works out what the lobby shows, when seats have changed. Whether anything was sent.
  virtual bool UpdateRoomPublicCustomData() = 0;
  /// What no other actor may have.
  virtual std::map<int32_t, int32_t> GetUniqueValuesDict(const ActorCustomData_Core& /*actorCustomData*/) const {
    return {};
  }
  virtual void SetupRoomBeforeGameStarts() {}

protected:
  bool isInRoom() const;

private:
  void onMatchStateReceived(const MatchState& received);
  /// The server has let the user in. The rest of the room follows.
  void waitForRoom(const std::string& roomId);
  void onSocketClosed();

  Task<bool> send(RoomOpCode code, std::string record, std::string_view failure);
  Task<> joinGame(std::string actorName, ActorCustomData_Core actorCustomData);
  Task<> vote(int32_t decisionId, DecisionVote_core decisionVote);
  std::string localUserId() const;
  bool isUnseen(const std::optional<GameResult>& result) const;

  std::optional<RoomCollaborators> systems;
  std::map<std::string, std::string> shownNames;
  /// Empty while none is on its way.
  std::vector<std::string> saveParts;
  bool GameSaveReceivedAtLeastOnce = false;
  std::unique_ptr<MatchStateOperator_core> standardMatchStateOperator;
  /// Null where nothing interprets the wishes of players.
  std::unique_ptr<MatchStateOperator_core> matchmakingMatchStateOperator;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game::online::systems
