#include "game/online/server/Callers.h"

#include "game/online/protocol/Packing.h"

namespace game::online {

Caller& Callers::Add(ConnectionId connection) {
  auto& caller = callers[connection];
  caller.Connection = connection;
  return caller;
}

Caller* Callers::Find(ConnectionId connection) {
  const auto found = callers.find(connection);
  return found == callers.end() ? nullptr : &found->second;
}

std::vector<Caller*> Callers::OfUser(std::string_view userId) {
  std::vector<Caller*> found;
  for (auto& [connection, caller] : callers) {
    if (caller.UserId == userId) found.push_back(&caller);
  }
  return found;
}

void Callers::Send(ConnectionId connection, const ServerMessage& message) {
  Send(std::vector<ConnectionId>{connection}, message);
}

void Callers::Send(const std::vector<ConnectionId>& connections, const ServerMessage& message) {
  if (connections.empty()) return;
  const auto packed = std::make_shared<const std::string>(Pack(message));
  for (const auto connection : connections) surroundings.Send(connection, packed);
}

void Callers::Dismiss(ConnectionId connection, Goodbye::Reason why) {
  Send(connection, Goodbye{why});
  surroundings.Close(connection);
}

}  // namespace game::online
