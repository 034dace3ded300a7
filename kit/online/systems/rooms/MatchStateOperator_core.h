#pragma once

#include "kit/online/systems/rooms/RoomSystem_core.h"

namespace game::online::systems {

/// Handles the messages of a room: passes them on to other systems, and raises the events of the room system.
class MatchStateOperator_core {
public:
  explicit MatchStateOperator_core(RoomSystem_core& room, engine::Routines& routines)
      : room(room), routines(routines) {}
  virtual ~MatchStateOperator_core() = default;

  virtual void ProcessReceivedMatchState(RoomOpCode roomOpCode, const std::string& convertedStateUTF8);

protected:
  /// Reads the record of a message. If it can't be read, logs an error and returns nullopt.
  template <typename T>
  std::optional<T> deserializeRoomMessage(const std::string& state) const;

  virtual void onJoinedGame(const std::string& state);
  virtual void onActorKicked(const std::string& /*state*/) {}
  virtual void onCustomPublicRoomDataUpdated() {}
  /// Handles a new seat. Returns false if the message doesn't contain an actor.
  bool takeSeat(const std::string& state);

  const RoomCollaborators& systems() const { return room.Systems(); }
  std::string localUserId() const;

  RoomSystem_core& room;

private:
  void onGameStarted();
  void onGameHasStarted();
  void refreshOnlineModelIfNeeded(int32_t actorId);
  void onActorsDataChanged();
  void startGameIfNeededWhenActorJoinedGame();
  void onFailure(const std::string& state);
  void onNewGameResultEstablished(const std::string& state);
  void onOtherUserJoinedRoom(const std::string& state);
  void onOtherUserLeftRoom(const std::string& state);
  void onRoomOwnerChanged(const std::string& state);
  void onRoomMasterChanged(const std::string& state);
  void onAbandonedGame(const std::string& state);
  Task<> checkUserNames();
  std::optional<ActorData_core> findActor(std::optional<int32_t> actorId) const;

  engine::Routines& routines;
  /// The seats as of the last change. An actor who has just left can still be found here.
  std::vector<ActorData_core> seats;
};

/// Handles the messages of rooms that the matchmaker has made. Their players first vote on the match.
class MatchmakingMatchStateOperator_core : public MatchStateOperator_core {
public:
  using MatchStateOperator_core::MatchStateOperator_core;

  void ProcessReceivedMatchState(RoomOpCode roomOpCode, const std::string& convertedStateUTF8) override;

protected:
  void onJoinedGame(const std::string& state) override;
  void onActorKicked(const std::string& state) override;
  void onCustomPublicRoomDataUpdated() override;

private:
  void onStartDecisionProcessWithTimelimit(const std::string& state);
  void onVoteOnDecision(const std::string& state);
  void CheckIfShouldProceedFurtherAfterVoting();
  /// The wishes of the players for whom the matchmaker has made this room.
  IMatchmakingQueryDataInterpreter_core::Queries queries() const;
};

}  // namespace game::online::systems
