#pragma once

#include <map>
#include <set>
#include <utility>

#include "engine/storage/RareLog.h"
#include "game/online/protocol/AddedMessages.h"
#include "game/online/server/Limits.h"
#include "game/online/server/Reply.h"
#include "game/online/server/Surroundings.h"
#include "game/online/server/storage/Storage.h"

namespace engine {
class PendingAnswer;
}

namespace game::online {

/// A request that isn't answered yet. While this object lives, the request's size is charged to its payer, and the
/// connection counts the request as unanswered. All functions that work on the answer share the object.
struct PendingRequest {
  PendingRequest(const Payer& payer, size_t size, std::shared_ptr<engine::PendingAnswer> answer)
      : Bytes(payer, &Usage::Unanswered, size), Answer(std::move(answer)) {}

  const KeptBytes Bytes;
  const std::shared_ptr<engine::PendingAnswer> Answer;
};

/// What the server knows of the client at the other end of a connection. The server has checked all of it.
struct Caller {
  ConnectionId Connection = 0;
  /// The request that is being handled. Replies keep a copy of the pointer until they have answered.
  std::shared_ptr<const PendingRequest> Pending;
  /// The client's IP address.
  std::string Address;
  /// Empty before the sign-in.
  std::string UserId;
  /// The name that other users see.
  std::string DisplayName;
  std::string Session;
  /// Tokens that the client has got and not used yet. Each one opens a service once.
  std::map<Service, std::string> Tokens;

  bool InRooms = false;
  bool InLobby = false;
  /// The name of the room that the user is joining. It expires when the join is written or has failed: until then, the
  /// user isn't in the room.
  std::weak_ptr<const std::string> Entering;
  /// The name of the room in which the user is, or empty. Actor is the user's number there.
  std::string Room;
  int32_t Actor = 0;

  bool InChat = false;
  std::set<std::string, std::less<>> Channels;

  bool MayEnterRoom() const { return InRooms && Room.empty() && Entering.expired(); }
};

class Callers {
public:
  Callers(Surroundings& surroundings, Limits& limits, const Storage& storage)
      : surroundings(surroundings), limits(limits), storage(storage) {}

  Caller& Add(ConnectionId connection, const std::string& address);
  void Remove(ConnectionId connection);
  /// Makes this the connection of a user who has signed in.
  void SignIn(Caller& caller, const std::string& userId, const std::string& displayName);
  /// Returns null once the connection has ended. So handlers that run later keep the connection's id, and look for the
  /// caller again.
  Caller* Find(ConnectionId connection);
  std::vector<Caller*> OfUser(std::string_view userId);
  const std::map<ConnectionId, Caller>& All() const { return callers; }
  /// Returns the users who have signed in or disconnected since the last call, each with the payer for telling others
  /// of it.
  std::map<std::string, Payer> TakeChangedUsers() { return std::exchange(changedUsers, {}); }

  template <typename T>
  void Send(ConnectionId connection, const T& message) {
    Send(std::vector<ConnectionId>{connection}, message);
  }
  /// Sends a message to several connections. It is packed only once.
  template <typename T>
  void Send(const std::vector<ConnectionId>& connections, const T& message) {
    if (!connections.empty()) SendPacked(connections, keep(PackMessage(message)));
  }
  /// Sends a message that PackMessage has made. All connections share its bytes.
  void SendPacked(const std::vector<ConnectionId>& connections, const std::shared_ptr<const std::string>& message);
  /// Returns the reply to the caller's request with this id. It takes the answer as packed bytes. Nothing is sent if
  /// the connection has ended by then.
  Reply<std::string> ReplyPacked(const Caller& caller, int32_t id);
  /// Returns the reply to the caller's request with this id. It takes the answer as a record.
  template <typename T>
  Reply<typename T::Answer> ReplyTo(const Caller& caller, int32_t id) {
    return Reply<typename T::Answer>([reply = ReplyPacked(caller, id)](const auto* what, const Error& error) {
      if (what) return reply(Pack(*what));
      reply.Refuse(error);
    });
  }
  /// From now on, replies send nothing.
  void FallSilent() { speaks.reset(); }
  /// Logs what a client does wrong, with its address and account. The number of these lines is limited for each
  /// network.
  void Warn(const Caller& caller, const std::string& what);
  /// Sends the reason and closes the connection.
  void Dismiss(ConnectionId connection, Goodbye::Reason why);

private:
  /// Charges the size of a message to the current payer, until all connections have sent it.
  std::shared_ptr<const std::string> keep(std::string message) const;

  Surroundings& surroundings;
  Limits& limits;
  const Storage& storage;
  std::map<ConnectionId, Caller> callers;
  std::map<std::string, std::set<ConnectionId>, std::less<>> users;
  std::map<std::string, Payer> changedUsers;
  engine::RareLog log;
  std::shared_ptr<bool> speaks = std::make_shared<bool>(true);
};

}  // namespace game::online
