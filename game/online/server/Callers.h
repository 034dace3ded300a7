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

/// A client's request that isn't answered yet. While this object lives, the size of the request counts towards the
/// memory limits of the user who sent it and of his network, and the connection counts the request as unanswered. All
/// copies of the request's Reply share this object.
struct PendingRequest {
  PendingRequest(const Payer& payer, size_t size, std::shared_ptr<engine::PendingAnswer> answer)
      : Bytes(payer, &Usage::Unanswered, size), Answer(std::move(answer)) {}

  const KeptBytes Bytes;
  const std::shared_ptr<engine::PendingAnswer> Answer;
};

/// What the server knows of the client at the other end of a connection. The server has checked all of it.
struct Caller {
  ConnectionId Connection = 0;
  /// The client's request that is being handled; null at other times. The replies to the request keep copies of this
  /// pointer until they have answered.
  std::shared_ptr<const PendingRequest> Pending;
  /// The client's IP address.
  std::string Address;
  /// The id of the user's account; empty before the sign-in.
  std::string UserId;
  /// The name that other users see.
  std::string DisplayName;
  std::string Session;
  /// The unused tokens of this client. With such a token, the client can enter a service (the rooms or the chat) once.
  std::map<Service, std::string> Tokens;

  bool InRooms = false;
  bool InLobby = false;
  /// The name of the room that the user is joining. The pointer expires when the database has written the join or has
  /// refused it. Until then, the user isn't in the room.
  std::weak_ptr<const std::string> Entering;
  /// The name of the room in which the user is, and his number among its members. Outside rooms, the name is empty.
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
  /// Notes that the caller has signed in as the user with this id and display name.
  void SignIn(Caller& caller, const std::string& userId, const std::string& displayName);
  /// Returns the client at the other end of the connection, or null if the connection has ended. Handlers that run
  /// later must keep the connection's id and call Find again, because the pointer may be invalid by then.
  Caller* Find(ConnectionId connection);
  std::vector<Caller*> OfUser(std::string_view userId);
  const std::map<ConnectionId, Caller>& All() const { return callers; }
  /// Returns the users who have signed in or disconnected since the last call, by their ids. The value for each is a
  /// payer: the user and the network to whom the work of telling others of the change is charged.
  std::map<std::string, Payer> TakeChangedUsers() { return std::exchange(changedUsers, {}); }

  template <typename T>
  void Send(ConnectionId connection, const T& message) {
    Send(std::vector<ConnectionId>{connection}, message);
  }
  /// Sends a message to several connections, and packs it only once.
  template <typename T>
  void Send(const std::vector<ConnectionId>& connections, const T& message) {
    if (!connections.empty()) SendPacked(connections, keep(PackMessage(message)));
  }
  /// Sends a message that PackMessage has made. All connections share its bytes.
  void SendPacked(const std::vector<ConnectionId>& connections, const std::shared_ptr<const std::string>& message);
  /// Returns a function object that answers the caller's request `id`, later or at once. Call it with the answer as
  /// packed bytes. It sends nothing if the connection has ended by then.
  Reply<std::string> ReplyPacked(const Caller& caller, int32_t id);
  /// Returns a function object that answers the caller's request `id`, later or at once. Call it with the answer as a
  /// record. It sends nothing if the connection has ended by then.
  template <typename T>
  Reply<typename T::Answer> ReplyTo(const Caller& caller, int32_t id) {
    return Reply<typename T::Answer>([reply = ReplyPacked(caller, id)](const auto* what, const Error& error) {
      if (what) return reply(Pack(*what));
      reply.Refuse(error);
    });
  }
  /// Silences all replies: those that are called from now on send nothing.
  void FallSilent() { speaks.reset(); }
  /// Logs what a client does wrong, with its address and account. The number of these lines is limited for each
  /// network.
  void Warn(const Caller& caller, const std::string& what);
  /// Sends the reason and closes the connection.
  void Dismiss(ConnectionId connection, Goodbye::Reason why);

private:
  /// Returns the message in a form that several connections can share. Until all of them have sent it, its size counts
  /// towards the memory limits of the user whose request is being handled.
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
