/*
 * Keeps track of who is connected and under which account, and sends messages to them. One table
 * finds a caller by connection, the other finds all connections of a user; SignIn and Remove keep
 * the two in step and note in changedUsers whose presence has changed.
 */
#include "game/online/server/Callers.h"

#include <fmt/format.h>

#include "engine/connection/Network.h"
#include "engine/storage/Printable.h"

namespace game::online {

Caller& Callers::Add(ConnectionId connection, const std::string& address) {
  auto& caller = callers[connection];
  caller.Connection = connection;
  caller.Address = address;
  return caller;
}

void Callers::Remove(ConnectionId connection) {
  const auto caller = callers.find(connection);
  if (caller == callers.end()) return;
  // The user's entry goes with the last connection, so it never stays behind empty. Its key is
  // needed for changedUsers before that.
  if (const auto user = users.find(caller->second.UserId); user != users.end()) {
    changedUsers[user->first] = storage.CurrentPayer();
    user->second.erase(connection);
    if (user->second.empty()) users.erase(user);
  }
  callers.erase(caller);
}

void Callers::SignIn(Caller& caller, const std::string& userId, const std::string& displayName) {
  caller.UserId = userId;
  caller.DisplayName = displayName;
  users[userId].insert(caller.Connection);
  changedUsers[userId] = storage.CurrentPayer();
}

Caller* Callers::Find(ConnectionId connection) {
  const auto found = callers.find(connection);
  return found == callers.end() ? nullptr : &found->second;
}

std::vector<Caller*> Callers::OfUser(std::string_view userId) {
  std::vector<Caller*> found;
  const auto user = users.find(userId);
  if (user == users.end()) return found;
  for (const auto connection : user->second) found.push_back(&callers.at(connection));
  return found;
}

// The returned pointer shows only the text but owns the whole Kept, so Bytes lives until the last
// holder lets go. Text must be declared before Bytes, whose size is taken from it after the move.
std::shared_ptr<const std::string> Callers::keep(std::string message) const {
  struct Kept {
    Kept(std::string text, const Payer& payer) : Text(std::move(text)), Bytes(payer, &Usage::Unsent, Text.size()) {}
    const std::string Text;
    const KeptBytes Bytes;
  };
  const auto kept = std::make_shared<const Kept>(std::move(message), storage.CurrentPayer());
  return {kept, &kept->Text};
}

void Callers::SendPacked(const std::vector<ConnectionId>& connections,
                         const std::shared_ptr<const std::string>& message) {
  for (const auto connection : connections) surroundings.Send(connection, message);
}

Reply<std::string> Callers::ReplyPacked(const Caller& caller, int32_t id) {
  // The reply may come after the caller has gone, so it holds the connection's number and looks it
  // up again. The test of speaks must come first, because Find() uses this object.
  return Reply<std::string>([=, this, connection = caller.Connection, pending = caller.Pending,
                             speaks = std::weak_ptr(speaks)](const std::string* packed, const Error& error) {
    if (speaks.expired() || !Find(connection)) return;
    Send(connection, Answer{id, error, packed ? *packed : std::string()});
  });
}

void Callers::Warn(const Caller& caller, const std::string& what) {
  // The limit counts by network, not by account, and is tested before the line is put together.
  if (!limits.Take(limits::Warnings, engine::NetworkOf(caller.Address))) return;
  const auto account =
      caller.UserId.empty() ? "not signed in" : fmt::format("{}, account {}", caller.DisplayName, caller.UserId);
  log.Warn(engine::Printable(fmt::format("{} ({}) {}.", caller.Address, account, what)));
}

void Callers::Dismiss(ConnectionId connection, Goodbye::Reason why) {
  // The goodbye has to be sent before the connection is closed. The caller stays in the tables
  // until Remove().
  Send(connection, Goodbye{why});
  surroundings.Close(connection);
}

}  // namespace game::online
