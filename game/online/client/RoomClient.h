#pragma once

#include "game/online/client/Connection.h"

namespace game::online {

enum class ClientState {
  Disconnected,
  Connecting,
  /// Connected, but neither in the lobby nor in a room.
  AtMaster,
  JoinedLobby,
  EnteringRoom,
  InRoom,
  LeavingRoom,
  /// The connection was lost and comes back by itself, to the same room if there was one.
  Returning,
};

/// A client's access to the lobby and to one room at a time. Calls only send a request, and return false if they
/// couldn't. The result comes later, as an event inside Connection::Serve. The room changes only when the server has
/// accepted a change, also one that this client has requested.
class RoomClient {
public:
  explicit RoomClient(Connection& connection);

  ClientState State() const { return state; }
  bool IsConnected() const { return state != ClientState::Disconnected && state != ClientState::Connecting; }
  /// Whether the user should be told that he waits for the server (see Connection::IsSilent).
  bool IsServerSilent() const;
  /// Whether the client is connected, and neither entering nor leaving a room.
  bool IsConnectedAndReady() const;
  /// Whether Room() is known. This includes the time until LeaveRoom is answered, and the time in which a lost
  /// connection comes back: the room is then in its last known state.
  bool IsInRoom() const { return !room.Name.empty(); }

  /// Enters the service for rooms, with a token from GetServiceToken.
  bool Connect(const std::string& appVersion, const std::string& nickname, const std::string& token);
  void Disconnect();

  bool JoinLobby();
  bool CreateRoom(const online::CreateRoom& room);
  /// Joins a room. If `rejoin` is true, the user only returns to his own seat, which is also possible in a closed or
  /// full room.
  bool JoinRoom(const std::string& name, bool rejoin, const std::string& password = {});
  bool LeaveRoom(bool becomeInactive);

  /// Requests changes of the room, of which the server makes either all or none. It refuses them unless the room's
  /// properties have the `expected` values, where null stands for a missing property. `handler` is optional, and is
  /// told whether the changes were made.
  bool Change(std::vector<RoomChange> changes, Dictionary expected = {}, std::function<void(bool done)> handler = {});

  /// Calls a function of the server by its name. `handler` is optional, and gets the answer, or an empty one after an
  /// error.
  bool Call(const std::string& name, Dictionary parameters = {},
            std::function<void(const WebAnswer& answer)> handler = {});

  /// The state of the present room; null outside of rooms.
  const RoomState* Room() const { return IsInRoom() ? &room : nullptr; }
  /// The user's actor number in the room; 0 outside of rooms.
  int32_t LocalActor() const { return IsInRoom() ? localActor : 0; }
  bool IsMaster() const { return IsInRoom() && room.Master == localActor; }
  /// Milliseconds since 1970 by the server's clock, which may differ from that of this device. Nullopt if the server
  /// hasn't sent its date with the room, as older ones don't.
  std::optional<int64_t> ServerDate() const;
  /// The lobby's complete list of rooms.
  const std::vector<LobbyRoom>& Rooms() const { return rooms; }

  engine::Event<void(ClientState old, ClientState now)> OnStateChanged;
  /// The client has entered the lobby. OnRoomList follows.
  engine::Event<void()> OnLobbyJoined;
  engine::Event<void(const std::vector<LobbyRoom>& rooms)> OnRoomList;
  /// These rooms can't be joined any more.
  engine::Event<void(const std::vector<std::string>& names)> OnRoomsClosed;
  /// The result of CreateRoom and JoinRoom. `code` is 0 for success, Connection::NoConnection if the connection was
  /// lost, and otherwise the server's error. After a success, Room() is known, and OnActorJoined follows with the
  /// user's own number.
  engine::Event<void(int32_t code, const std::string& message)> OnEntered;
  engine::Event<void(const std::string& room)> OnLeft;
  /// The client is back in its room after a lost connection. The room's game has to be loaded again: other players may
  /// have moved, and the last requests of this client may be lost.
  engine::Event<void()> OnReturned;

  /// The room has changed. Each of these events tells of one change of a step, but Room() already contains the whole
  /// step.
  engine::Event<void(int32_t actor)> OnActorJoined;
  engine::Event<void(int32_t actor, bool inactive)> OnActorLeft;
  engine::Event<void(const Dictionary& values)> OnPropertiesChanged;
  /// Another member has sent an event, or this client has sent one to all. `step` says who has sent it, and whether he
  /// was the master then.
  engine::Event<void(const RoomStep& step, const RoomEvent& event)> OnEvent;

  engine::Event<void(const WebAnswer& answer)> OnCallAnswered;
  /// The client is no longer connected, or Connect has failed. Raised after OnStateChanged. `reason` is nullopt if the
  /// server hasn't given one.
  engine::Event<void(std::optional<Goodbye::Reason> reason)> OnDisconnected;

private:
  /// Sends a request to enter or leave the service, the lobby or a room. The state is `meanwhile` until the answer
  /// comes.
  template <typename T>
  void move(ClientState meanwhile, const T& request, Connection::Handler<typename T::Answer> handler);
  void change(ClientState next);
  void enter(const Error& error, const InRoom& entered);
  void take(const InRoom& entered);
  void apply(const RoomStep& step);
  void update(const LobbyUpdate& news);
  void receive(const ServerMessage& message);
  void interrupt();
  void comeBack();
  void lose(std::optional<Goodbye::Reason> reason);

  Connection& connection;
  ClientState state = ClientState::Disconnected;
  /// When the state last changed, by the connection's clock.
  int64_t changedAt = 0;
  std::string appVersion;
  std::string nickname;
  /// The state of the present room. Its name is empty outside of rooms.
  RoomState room;
  int32_t localActor = 0;
  /// The name of a room in which the user has given up his seat while the connection was lost; empty if there is none.
  /// The server is told when the connection is back.
  std::string abandonedRoom;
  /// How far the server's date is ahead of the connection's clock, in milliseconds.
  std::optional<int64_t> serverAhead;
  std::vector<LobbyRoom> rooms;
  engine::Subscription subscriptions[4];
};

}  // namespace game::online
