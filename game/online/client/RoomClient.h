#pragma once

#include "game/online/client/Connection.h"

namespace game::online {

enum class ClientState {
  Disconnected,
  Connecting,
  /// Also after each room.
  AtMaster,
  JoinedLobby,
  EnteringRoom,
  InRoom,
  LeavingRoom,
  /// The connection was lost and comes back by itself, to the same room if there was one.
  Returning,
};

/// A client's rooms. What a call asks for comes later, as an event inside Serve; a call that answers false sent
/// nothing. The room changes only by what comes from the server: one's own requests, too, happen when it has accepted
/// them.
class RoomClient {
public:
  explicit RoomClient(Connection& connection);

  ClientState State() const { return state; }
  bool IsConnected() const { return state != ClientState::Disconnected && state != ClientState::Connecting; }
  /// Whoever waits for the server should know why.
  bool IsServerSilent() const { return IsConnected() && connection.IsSilent(); }
  /// No change of place is under way.
  bool IsConnectedAndReady() const;
  /// Until the answer to LeaveRoom one is still in it, and also while one returns to it: then the room is as it was.
  bool IsInRoom() const { return !room.Name.empty(); }

  /// With a token for rooms, as the user who has signed in.
  bool Connect(const std::string& appVersion, const std::string& nickname, const std::string& token);
  void Disconnect();

  bool JoinLobby();
  bool CreateRoom(const online::CreateRoom& room);
  /// Rejoin: only back to one's own seat, also into a closed or full room.
  bool JoinRoom(const std::string& name, bool rejoin, const std::string& password = {});
  bool LeaveRoom(bool becomeInactive);

  /// All of it happens together, or nothing. Expected are values that the room must have; null is a missing one. The
  /// handler, if any, hears whether it happened.
  bool Change(std::vector<RoomChange> changes, Dictionary expected = {}, std::function<void(bool done)> handler = {});

  /// The handler, if any, hears the answer, or an empty one where the server gave none.
  bool Call(const std::string& name, Dictionary parameters = {},
            std::function<void(const WebAnswer& answer)> handler = {});

  /// Null outside of rooms.
  const RoomState* Room() const { return IsInRoom() ? &room : nullptr; }
  /// One's own number; 0 outside of rooms.
  int32_t LocalActor() const { return IsInRoom() ? localActor : 0; }
  bool IsMaster() const { return IsInRoom() && room.Master == localActor; }
  /// Milliseconds since 1970 by the server's clock, which may differ from that of this device. Nothing where an older
  /// server didn't tell its date with the room.
  std::optional<int64_t> ServerDate() const;
  /// The whole list, also while only parts of it travel.
  const std::vector<LobbyRoom>& Rooms() const { return rooms; }

  engine::Event<void(ClientState old, ClientState now)> OnStateChanged;
  /// The lobby has answered; the list follows.
  engine::Event<void()> OnLobbyJoined;
  engine::Event<void(const std::vector<LobbyRoom>& rooms)> OnRoomList;
  /// Nobody can join these any more.
  engine::Event<void(const std::vector<std::string>& names)> OnRoomsClosed;
  /// To create or join; refused by nobody, but with Connection::NoConnection, where the answer was lost. After success
  /// the room is there, and OnActorJoined follows with one's own number.
  engine::Event<void(int32_t code, const std::string& message)> OnEntered;
  engine::Event<void(const std::string& room)> OnLeft;
  /// Back after a lost connection. Much may have happened in the room meanwhile, and what one asked for last may be
  /// lost: its game has to be loaded again.
  engine::Event<void()> OnReturned;

  /// What happens in the room, one by one, when the whole step stands in Room().
  engine::Event<void(int32_t actor)> OnActorJoined;
  engine::Event<void(int32_t actor, bool inactive)> OnActorLeft;
  engine::Event<void(const Dictionary& values)> OnPropertiesChanged;
  /// Events of others, and one's own that were raised for all. Author and rank are as they were when it was raised.
  engine::Event<void(const RoomStep& step, const RoomEvent& event)> OnEvent;

  engine::Event<void(const WebAnswer& answer)> OnCallAnswered;
  /// After the change of the state, also where nobody could be reached or the token was refused.
  engine::Event<void(std::optional<Goodbye::Reason> reason)> OnDisconnected;

private:
  /// Asks for a change of place, which begins with this state.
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
  std::string appVersion;
  std::string nickname;
  /// Without a name outside of rooms.
  RoomState room;
  int32_t localActor = 0;
  /// How far the server's date is ahead of the connection's clock.
  std::optional<int64_t> serverAhead;
  std::vector<LobbyRoom> rooms;
  engine::Subscription subscriptions[4];
};

}  // namespace game::online
