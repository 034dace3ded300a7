#pragma once

#include "engine/events/Event.h"
#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/lobby/RoomLabels.h"

namespace game::online::systems {

/// From where somebody came into a room.
enum class JoinRoomTriggerType : int32_t { Invalid, Lobby, Chat };

/// Lists of rooms, and the ways into and out of them. A call answers whether it has begun; the rest comes as an event.
class ILobbySystem_core {
public:
  virtual ~ILobbySystem_core() = default;

  systems::JoinRoomTriggerType JoinRoomTriggerType = systems::JoinRoomTriggerType::Invalid;

  /// Empty outside of rooms.
  virtual const std::string& CurrentRoomID() const = 0;
  bool IsInRoom() const { return !CurrentRoomID().empty(); }

  /// The creator joins the new room himself.
  virtual bool RequestCreateRoom(const RoomCreationData& roomCreationData,
                                 const RoomPublicCustomData_Core& roomPublicCustomData) = 0;
  virtual bool JoinToRoom(const std::string& roomId, const std::string& password,
                          RoomCreationType roomCreationType) = 0;
  virtual bool LeaveRoom(const std::string& roomId) = 0;
  /// A lost connection has thrown him out of his room, and he won't come back.
  virtual void ForgetLostRoom() = 0;
  /// For good. One needn't be there.
  virtual bool AbandonRoom(const std::string& roomId) = 0;

  // What the lists say of a room.
  virtual bool IsGameStartedInRoomProps(const std::string& roomId) const = 0;
  virtual bool IsGameEndedInRoomProps(const std::string& roomId) const = 0;
  /// No game of this layer is.
  virtual bool HasGameBeenRestarted(const std::string& roomId) const = 0;
  virtual std::optional<RoomLabel_core> IsRoomWithIdUserRoom(const std::string& roomId) const = 0;
  virtual std::optional<RoomLabel_core> DoesRoomWithIdExistAndIsOpenGame(const std::string& roomId) const = 0;

  /// Without those of the user.
  virtual std::vector<RoomLabel_core> GetCachedLobbyRoomsList() const = 0;
  virtual std::vector<SavedRoom_core> GetCachedUserRoomsList() const = 0;
  virtual int32_t GetUserRoomsCount() const = 0;
  virtual bool IsInitialBroadcastCompleted() const = 0;
  virtual bool IsUserRoomsInitialBroadcastCompleted() const = 0;
  virtual void RefreshLobbyLoop() = 0;
  virtual OnlineSystemLoopStatus RequestStartSystemLoops() = 0;
  virtual OnlineSystemLoopStatus RequestStopSystemLoops() = 0;

  engine::Event<void(const std::vector<RoomLabel_core>& roomList)> OnRoomListsRecived;
  engine::Event<void(const std::vector<SavedRoom_core>& roomList)> OnUserRoomListReceived;
  engine::Event<void(const std::string& error)> OnJoinedError;
  engine::Event<void(const std::string& roomId, const std::string& error)> OnMatchmakingJoinedError;
  engine::Event<void(const std::string& roomId)> OnRoomCreated;
  engine::Event<void(const std::string& error)> OnRoomCreationFailed;
  engine::Event<void(const std::string& roomId)> OnRoomLeft;
  engine::Event<void(const std::string& roomId)> OnRoomAbandoned;
  /// The server has let him in. What the room holds may still be on its way: see IRoomSystem_core::OnJoinedToRoom.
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
