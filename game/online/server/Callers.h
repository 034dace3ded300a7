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

namespace game::online {

/// Who is at the other end of a connection. What he says of himself doesn't count.
struct Caller {
  ConnectionId Connection = 0;
  /// Lives until what he asks now is answered.
  std::shared_ptr<void> Asked;
  /// From where he comes.
  std::string Address;
  /// Empty before the sign-in.
  std::string UserId;
  /// Under which others see him.
  std::string DisplayName;
  std::string Session;
  /// What opens the services to him.
  std::map<Service, std::string> Tokens;

  bool InRooms = false;
  bool InLobby = false;
  /// The room on which he has knocked, as long as that is being decided: he isn't there before it is written that he
  /// is.
  std::weak_ptr<const std::string> Entering;
  /// Empty outside of rooms.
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
  /// He is this user from now on.
  void SignIn(Caller& caller, const std::string& userId, const std::string& displayName);
  /// Null once he has gone. Whoever waits for something looks for him again.
  Caller* Find(ConnectionId connection);
  std::vector<Caller*> OfUser(std::string_view userId);
  const std::map<ConnectionId, Caller>& All() const { return callers; }
  /// Users who have come or gone since this was asked last, each with whoever pays for it.
  std::map<std::string, Payer> TakeChangedUsers() { return std::exchange(changedUsers, {}); }

  template <typename T>
  void Send(ConnectionId connection, const T& message) {
    Send(std::vector<ConnectionId>{connection}, message);
  }
  /// Packed once for all of them.
  template <typename T>
  void Send(const std::vector<ConnectionId>& connections, const T& message) {
    if (!connections.empty()) SendPacked(connections, keep(PackMessage(message)));
  }
  /// Sends a message that PackMessage has made, without a copy.
  void SendPacked(const std::vector<ConnectionId>& connections, const std::shared_ptr<const std::string>& message);
  /// Answers the caller's request with this id, unless the connection is gone by then. The answer is packed already.
  Reply<std::string> ReplyPacked(const Caller& caller, int32_t id);
  /// The same, and packs the answer.
  template <typename T>
  Reply<typename T::Answer> ReplyTo(const Caller& caller, int32_t id) {
    return Reply<typename T::Answer>([reply = ReplyPacked(caller, id)](const auto* what, const Error& error) {
      if (what) return reply(Pack(*what));
      reply.Refuse(error);
    });
  }
  /// Nobody is answered any more.
  void FallSilent() { speaks.reset(); }
  /// Tells the operator what somebody does, once in a while.
  void Warn(const Caller& caller, const std::string& what);
  /// Says why, and closes the connection.
  void Dismiss(ConnectionId connection, Goodbye::Reason why);

private:
  /// Counts the message for whoever pays now, until the last connection has sent it.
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
