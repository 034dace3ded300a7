#pragma once

#include <map>

#include "game/online/protocol/Messages.h"
#include "game/online/server/Surroundings.h"

namespace game::online {

/// Who is at the other end of a connection. What he says of himself doesn't count.
struct Caller {
  ConnectionId Connection = 0;
  /// Empty before the sign-in.
  std::string UserId;
  std::string DisplayName;
  std::string Session;
  /// What opens the services to him.
  std::map<Service, std::string> Tokens;

  bool InRooms = false;
  /// In rooms.
  std::string Nickname;
  bool InLobby = false;
  /// Empty outside of rooms.
  std::string Room;
  int32_t Actor = 0;
};

class Callers {
public:
  explicit Callers(Surroundings& surroundings) : surroundings(surroundings) {}

  Caller& Add(ConnectionId connection);
  void Remove(ConnectionId connection) { callers.erase(connection); }
  /// Null once he has gone. Whoever waits for something looks for him again.
  Caller* Find(ConnectionId connection);
  std::vector<Caller*> OfUser(std::string_view userId);
  const std::map<ConnectionId, Caller>& All() const { return callers; }

  void Send(ConnectionId connection, const ServerMessage& message);
  /// Packed once for all of them.
  void Send(const std::vector<ConnectionId>& connections, const ServerMessage& message);
  /// Says why, and closes the connection.
  void Dismiss(ConnectionId connection, Goodbye::Reason why);

private:
  Surroundings& surroundings;
  std::map<ConnectionId, Caller> callers;
};

}  // namespace game::online
