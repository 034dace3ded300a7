#pragma once

#include <limits>
#include <ranges>

#include "game/online/server/ServerPart.h"

namespace game::online {

class Rooms;

/// Answers requests about friends, blocked users, reports and searches for users, and tells clients who is online.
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
  static Circle circleOf(const Rows& rows);
  /// Returns the part of `status`, a user's status, that a viewer may see. `ownRoom` is the name of the viewer's room.
  /// Friends and members of the same room see in which room the user is. A viewer whom the user has blocked sees him as
  /// offline. `circle` holds the relations of one of the two to other users, and `other` is the id of the second one.
  static FriendStatus shownIn(const std::string& ownRoom, const Circle& circle, const std::string& other,
                              FriendStatus status);
  /// Writes that friends have been removed or users blocked, and tells the watching clients what they may see now. Then
  /// answers the request.
  void separate(const std::string& userId, std::vector<Statement> write, const Reply<Nothing>& reply);

  /// Finds the account to which all the given keys belong.
  void find(const Caller& caller, const PersonKeys& keys, const Reply<Account>& reply);
  /// Calls the handler with the status of each user. For users at other servers, the status is read from the database.
  void findStatus(const std::vector<std::string>& users,
                  std::function<void(const std::vector<FriendStatus>&)> handler) const;
  /// Sends the user's status to the clients that watch it, if it has changed for them.
  void tellWatchers(const std::string& userId);
  void addWebCalls();

  Office office;
  Rooms& rooms;
  /// The hash of a user's id. The lists below contain hashes instead of ids to save memory, because clients may watch
  /// thousands of users, even some that don't exist.
  using UserHash = size_t;
  static UserHash hashOf(const std::string& userId) { return std::hash<std::string>()(userId); }

  /// The connections that watch a user, each with the status that was last sent to it: whether the user is online, and
  /// in which room. A connection gets a message only if this status has changed. So a viewer whom the user has blocked
  /// gets nothing when the user comes or goes. Even a message that says "offline" would give the user away.
  std::map<std::pair<UserHash, ConnectionId>, std::pair<bool, std::string>> watchers;
  /// Returns the elements of `watchers` that belong to one user.
  auto watchersOf(const std::string& userId) {
    const auto user = hashOf(userId);
    return std::ranges::subrange(watchers.lower_bound({user, 0}),
                                 watchers.upper_bound({user, std::numeric_limits<ConnectionId>::max()}));
  }
  /// The users whom each connection watches.
  std::map<ConnectionId, std::vector<UserHash>> watched;

  /// The stored answer to "GetLastUsers" for viewers whom nobody has blocked, and until when it is used, in
  /// milliseconds of Surroundings::SteadyNow.
  Dictionary lastSeen;
  int64_t lastSeenUntil = 0;
};

}  // namespace game::online
