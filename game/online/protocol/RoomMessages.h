#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "game/online/protocol/RoomProperties.h"

namespace game::online {

/// Why a room takes somebody not in.
enum class JoinError : int32_t {
  GameDoesNotExist = 32758,
  GameClosed = 32764,
  GameFull = 32765,
  NameTaken = 32766,
  TooManyRooms = 33000,
  WrongPassword = 33001,
  GameDamaged = 33002,
};

/// The connection plays as the user who has signed in on it.
struct EnterRooms {
  using Answer = Nothing;
  std::string AppVersion;
  /// Others see the name that his account has.
  std::string Nickname;
  std::string Token;
};

/// The list of rooms follows, and what changes in it.
struct JoinLobby {
  using Answer = Nothing;
};

struct InRoom {
  int32_t Actor = 0;
  /// With him in it.
  RoomState Room;
  /// The server's date, in milliseconds since 1970. Older servers don't send it, and 0 stands here.
  int64_t Date = 0;
};

struct CreateRoom {
  using Answer = InRoom;
  std::string Name;
  int32_t MaxPlayers = 0;
  Dictionary Properties;
};

struct JoinRoom {
  using Answer = InRoom;
  std::string Name;
  /// Only back to one's own seat: also into a closed or full room.
  bool Rejoin = false;
  /// Whoever is invited needs none.
  std::string Password = {};
};

/// The answer is the room's name.
struct LeaveRoom {
  using Answer = std::string;
  /// The seat waits.
  bool Inactive = false;
};

/// The step that was made of a request: its author applies his own changes and then these, in the order in which
/// answers and steps arrive.
struct RoomChanged {
  int64_t Number = 0;
  /// What the server has added.
  std::vector<RoomChange> Follows;
};

struct ChangeRoom {
  using Answer = RoomChanged;
  RoomRequest Request;
};

struct LobbyRoom {
  std::string Name;
  int32_t PlayerCount = 0;
  int32_t MaxPlayers = 0;
  bool Open = true;
  bool Visible = true;
  /// Those that the lobby may show.
  Dictionary Properties;

  friend bool operator==(const LobbyRoom&, const LobbyRoom&) = default;
};

/// A call by name, and the answer to it.
struct WebAnswer {
  /// 0 when it went well.
  int32_t Code = 0;
  std::string Message;
  std::string Name;
  std::optional<Dictionary> Values;
};

struct WebCall {
  using Answer = WebAnswer;
  std::string Name;
  Dictionary Parameters;
};

}  // namespace game::online
