#pragma once

#include "engine/events/Event.h"
#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/lobby/RoomLabels.h"

namespace game::online::systems {

/// From where the user has entered a room.
enum class JoinRoomTriggerType : int32_t { Invalid, Lobby, Chat };

/// Lists rooms, and creates, enters and leaves them. Functions that return a bool say whether a request was started;
/// its result follows as an event.
class ILobbySystem_core {
public:
  virtual ~ILobbySystem_core() = default;

  systems::JoinRoomTriggerType JoinRoomTriggerType = systems::JoinRoomTriggerType::Invalid;

  /// The id of the current room; empty outside of rooms.
  virtual const std::string& CurrentRoomID() const = 0;
  bool IsInRoom() const { return !CurrentRoomID().empty(); }

  /// Makes a room, but doesn't enter it: call JoinToRoom after OnRoomCreated.
  virtual bool RequestCreateRoom(const RoomCreationData& roomCreationData,
                                 const RoomPublicCustomData_Core& roomPublicCustomData) = 0;
  virtual bool JoinToRoom(const std::string& roomId, const std::string& password,
                          RoomCreationType roomCreationType) = 0;
  virtual bool LeaveRoom(const std::string& roomId) = 0;
  /// Clears the current room and raises OnRoomLeft, if the connection was lost and the user doesn't return to the room.
  virtual void ForgetLostRoom() = 0;
  /// Gives up the user's seat for good. He needn't be in the room.
  virtual bool AbandonRoom(const std::string& roomId) = 0;

  // These functions look a room up in the lists that were received last.
  virtual bool IsGameStartedInRoomProps(const std::string& roomId) const = 0;
  virtual bool IsGameEndedInRoomProps(const std::string& roomId) const = 0;
  /// Always false: games of the second layer can't be restarted.
  virtual bool HasGameBeenRestarted(const std::string& roomId) const = 0;
  virtual std::optional<RoomLabel_core> IsRoomWithIdUserRoom(const std::string& roomId) const = 0;
  virtual std::optional<RoomLabel_core> DoesRoomWithIdExistAndIsOpenGame(const std::string& roomId) const = 0;

  /// The open rooms, without those in which the user has a seat.
  virtual std::vector<RoomLabel_core> GetCachedLobbyRoomsList() const = 0;
  virtual std::vector<SavedRoom_core> GetCachedUserRoomsList() const = 0;
  virtual int32_t GetUserRoomsCount() const = 0;
  virtual bool IsInitialBroadcastCompleted() const = 0;
  virtual bool IsUserRoomsInitialBroadcastCompleted() const = 0;
  virtual void RefreshLobbyLoop() = 0;
  virtual OnlineSystemLoopStatus RequestStartSystemLoops() = 0;
  virtual OnlineSystemLoopStatus RequestStopSystemLoops() = 0;

  engine::Event<void(const std::vector<RoomLabel_core>& roomList)> OnRoomListsRecived;  // Misspelt: Received.
  engine::Event<void(const std::vector<SavedRoom_core>& roomList)> OnUserRoomListReceived;
  engine::Event<void(const std::string& error)> OnJoinedError;
  engine::Event<void(const std::string& roomId, const std::string& error)> OnMatchmakingJoinedError;
  engine::Event<void(const std::string& roomId)> OnRoomCreated;
  engine::Event<void(const std::string& error)> OnRoomCreationFailed;
  engine::Event<void(const std::string& roomId)> OnRoomLeft;
  engine::Event<void(const std::string& roomId)> OnRoomAbandoned;
  /// Raised when the server has let the user into a room. The state of the room may not have arrived yet:
  /// IRoomSystem_core::OnJoinedToRoom is raised when the state is there.
  engine::Event<void(const std::string& roomId)> OnJoinedMatchAsync;
};

class IInvitationsSystem_core {
public:
  virtual ~IInvitationsSystem_core() = default;

  virtual bool RequestInvitePlayerToCurrentRoom(const std::string& targetUserId) = 0;
  virtual bool RequestRefuseInvitation(const std::string& roomId) = 0;
  virtual bool IsLocalPlayerInvitedToRoom(const std::string& roomId) const = 0;
  virtual bool WasPlayerInvitedToCurrentRoom(const std::string& userId) const = 0;
  virtual bool WasInvitationToCurrentRoomDeclinedByPlayerOfId(const std::string& userId) const = 0;
  virtual std::vector<RoomLabel_core> GetCachedRoomsFromInvites() const = 0;

  engine::Event<void(const std::string& invitedUserId)> OnPlayerInvited;
  engine::Event<void(const std::string& userId)> OnPlayerInvitationFailed;
};

}  // namespace game::online::systems
