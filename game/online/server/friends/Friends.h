#pragma once

#include <limits>
#include <ranges>

#include "game/online/server/ServerPart.h"

namespace game::online {

class Rooms;

/// Friends, blocked users, reports, searches for users, and who is online.
class Friends : public ServerPart {
public:
  Friends(Office office, Rooms& rooms);

  void Answer(Caller& caller, const GetFriends& request, Reply<std::vector<Person>> reply);
  void Answer(Caller& caller, const AddFriend& request, Reply<bool> reply);
  void Answer(Caller& caller, const RemoveFriend& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const BlockPerson& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const GetBlocked& request, Reply<std::vector<std::string>> reply);
  void Answer(Caller& caller, const ReportPerson& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const FindPerson& request, Reply<Account> reply);
  void Answer(Caller& caller, const GetPerson& request, Reply<Person> reply);
  void Answer(Caller& caller, const GetFriendStatus& request, Reply<std::vector<FriendStatus>> reply);

  void Disconnected(const Caller& caller) override;
  void RemovePresence(const std::string& subject, const Presence& who) override;
  void Hear(const News& news) override;
  /// Tells other servers and watching clients which users have come online or gone.
  bool Serve() override;

private:
  /// The relation of two users: they are friends, or one of them has blocked the other. SQL statements contain these
  /// numbers.
  enum class Relation { Blocked = 0, Friend = 1 };
  using Circle = std::set<std::pair<Relation, std::string>>;
  static Circle CircleOf(const Rows& rows);
  /// Returns the part of a user's status that a viewer in the room `ownRoom` may see. Friends and members of the same
  /// room see in which room the user is. A blocked viewer sees the user as offline. `circle` is the circle of one of
  /// the two users, and `other` the id of the other one.
  static FriendStatus ShownIn(const std::string& ownRoom, const Circle& circle, const std::string& other,
                              FriendStatus status);
  /// Writes a change of friends or blocked users, and tells the watching clients what they may see now.
  void separate(const std::string& userId, std::vector<Statement> write, const Reply<Nothing>& reply);

  /// Finds the account to which all the given keys belong.
  void find(const Caller& caller, const PersonKeys& keys, const Reply<Account>& reply);
  /// Finds the status of each user. Those at this server are known in memory, and those at other servers by the
  /// database.
  void findStatus(const std::vector<std::string>& users,
                  std::function<void(const std::vector<FriendStatus>&)> handler) const;
  /// Sends the user's status to all clients that watch it. Those for which it hasn't changed get nothing.
  void tellWatchers(const std::string& userId);
  void addWebCalls();

  Office office;
  Rooms& rooms;
  /// The hash of a user's id. It stands for the id in the lists below, to save memory: clients may watch thousands of
  /// users, even some that don't exist.
  using UserHash = size_t;
  static UserHash hashOf(const std::string& userId) { return std::hash<std::string>()(userId); }

  /// The connections that watch a user, each with the status that it was last sent: whether the user is online, and in
  /// which room. A connection only gets changes of this. So a viewer whom the user has blocked gets nothing when the
  /// user comes or goes; even a message that says "offline" would give it away.
  std::map<std::pair<UserHash, ConnectionId>, std::pair<bool, std::string>> watchers;
  /// Returns the elements of `watchers` that belong to one user.
  auto watchersOf(const std::string& userId) {
    const auto user = hashOf(userId);
    return std::ranges::subrange(watchers.lower_bound({user, 0}),
                                 watchers.upper_bound({user, std::numeric_limits<ConnectionId>::max()}));
  }
  /// The users whom each connection watches.
  std::map<ConnectionId, std::vector<UserHash>> watched;

  /// The answer to "GetLastUsers" for a viewer whom nobody has blocked.
  Dictionary lastSeen;
  int64_t lastSeenUntil = 0;
};

}  // namespace game::online
