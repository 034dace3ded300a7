#pragma once

#include "kit/online/systems/lobby/ILobbySystem_core.h"
#include "kit/online/systems/lobby/RoomDataProvider_core.h"
#include "kit/online/systems/profanity/IProfanitySystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

/// Lists rooms, and creates, enters and leaves them. Asks the server for the lists every 12 seconds.
class LobbySystem_core : public OnlineSystem_core, public ILobbySystem_core, public IInvitationsSystem_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  /// `currentState` returns the state of the current room; null outside of rooms.
  void initSystem(const RoomDataProvider_core& provider, IProfanitySystem_core& profanity,
                  const ISessionProvider_core& session, std::function<const RoomState*()> currentState);

  // ILobbySystem_core
  const std::string& CurrentRoomID() const override { return currentRoomId; }
  bool RequestCreateRoom(const RoomCreationData& roomCreationData,
                         const RoomPublicCustomData_Core& roomPublicCustomData) override;
  bool JoinToRoom(const std::string& roomId, const std::string& password, RoomCreationType roomCreationType) override;
  bool LeaveRoom(const std::string& roomId) override;
  void ForgetLostRoom() override;
  bool AbandonRoom(const std::string& roomId) override;
  bool IsGameStartedInRoomProps(const std::string& roomId) const override;
  bool IsGameEndedInRoomProps(const std::string& roomId) const override;
  bool HasGameBeenRestarted(const std::string& /*roomId*/) const override { return false; }
  std::optional<RoomLabel_core> IsRoomWithIdUserRoom(const std::string& roomId) const override;
  std::optional<RoomLabel_core> DoesRoomWithIdExistAndIsOpenGame(const std::string& roomId) const override;
  std::vector<RoomLabel_core> GetCachedLobbyRoomsList() const override { return cachedOpenRooms; }
  std::vector<SavedRoom_core> GetCachedUserRoomsList() const override { return cachedUserRooms; }
  int32_t GetUserRoomsCount() const override { return static_cast<int32_t>(cachedUserRooms.size()); }
  bool IsInitialBroadcastCompleted() const override { return afterInitialBroadcast; }
  bool IsUserRoomsInitialBroadcastCompleted() const override { return afterUserRoomsInitialBroadcast; }
  void RefreshLobbyLoop() override;
  OnlineSystemLoopStatus RequestStartSystemLoops() override;
  OnlineSystemLoopStatus RequestStopSystemLoops() override;

  // IInvitationsSystem_core
  bool RequestInvitePlayerToCurrentRoom(const std::string& targetUserId) override;
  bool RequestRefuseInvitation(const std::string& roomId) override;
  bool IsLocalPlayerInvitedToRoom(const std::string& roomId) const override;
  bool WasPlayerInvitedToCurrentRoom(const std::string& userId) const override;
  bool WasInvitationToCurrentRoomDeclinedByPlayerOfId(const std::string& userId) const override;
  std::vector<RoomLabel_core> GetCachedRoomsFromInvites() const override { return cachedRoomsFromInvites; }

private:
  void StartSystemLoops();
  void StopSystemLoops();
  engine::Routine lobbySystemLoop();
  Task<> getAndBroadcastRoomsInLobby();
  Task<> getAndBroadcastUserRooms();
  Task<> loadInvitations();

  Task<> CreateRoom(RoomCreationData roomCreationData, RoomPublicCustomData_Core roomPublicCustomData);
  Task<> joinToRoom(std::string roomId, std::string password, RoomCreationType roomCreationType);
  Task<> leaveRoom(std::string roomId);
  Task<> abandonRoom(std::string roomId);
  Task<> InvitePlayerToCurrentRoom(std::string userId);
  Task<> RefuseInvitation(std::string roomId);

  RoomLobbyState cachedState(const std::string& roomId) const;
  bool hasInvitation(const std::string& userId, std::initializer_list<InvitationStatus> states) const;

  const RoomDataProvider_core* roomDataProvider = nullptr;
  IProfanitySystem_core* profanitySystem = nullptr;
  const ISessionProvider_core* sessionProvider = nullptr;
  std::function<const RoomState*()> roomState;

  OnlineSystemLoopStatus loopStatus = OnlineSystemLoopStatus::Idle;
  OnlineSystemLoopStatus userGamesLoopStatus = OnlineSystemLoopStatus::Idle;
  engine::RoutineHandle lobbySystemLoopHandle;
  std::vector<RoomLabel_core> cachedOpenRooms;
  std::vector<SavedRoom_core> cachedUserRooms;
  std::vector<RoomLabel_core> cachedRoomsFromInvites;
  bool afterInitialBroadcast = false;
  bool afterUserRoomsInitialBroadcast = false;
  std::string currentRoomId;
};

}  // namespace game::online::systems
