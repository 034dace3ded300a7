#pragma once

#include "kit/online/systems/rooms/RoomSystem_core.h"

namespace game::online::systems {

/// Tells the rest of the program what the room says, one message at a time.
class MatchStateOperator_core {
public:
  explicit MatchStateOperator_core(RoomSystem_core& room, engine::Routines& routines)
      : room(room), routines(routines) {}
  virtual ~MatchStateOperator_core() = default;

  virtual void ProcessReceivedMatchState(RoomOpCode roomOpCode, const std::string& convertedStateUTF8);

protected:
  /// What fails to be read is logged, and changes nothing.
  template <typename T>
  std::optional<T> deserializeRoomMessage(const std::string& state) const;

  virtual void onJoinedGame(const std::string& state);
  virtual void onActorKicked(const std::string& /*state*/) {}
  virtual void onCustomPublicRoomDataUpdated() {}
  /// He has his seat. Whether the room knows his actor.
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
  /// As they were told last: whoever has gone is still among them while others hear of it.
  std::vector<ActorData_core> seats;
};

/// For rooms of the matchmaker, whose players first vote on the match.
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
  /// What the matched players want.
  IMatchmakingQueryDataInterpreter_core::Queries queries() const;
};

}  // namespace game::online::systems
