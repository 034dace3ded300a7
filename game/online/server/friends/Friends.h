#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// Whom users know, what they may read of each other, and who is there.
class Friends : public ServerPart {
public:
  explicit Friends(Office office);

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
  void Leave(const std::string& subject, const Presence& who) override;
  void Hear(const News& news) override;
  /// Tells who has come or gone.
  bool Serve() override;

private:
  /// How he stands to others. The database holds the numbers.
  enum class Relation { IsBlockedBy, Blocks, Friend };
  using Circle = std::set<std::pair<Relation, std::string>>;
  void findCircle(const std::string& userId, std::function<void(const Circle&)> handler) const;
  /// Friends, and those in the same room, may know where somebody is. Whoever is blocked never sees him.
  static FriendStatus ShownIn(const std::string& ownRoom, bool isFriend, bool isBlocked, FriendStatus status);
  /// Writes who is blocked or no friend any more.
  void separate(const std::string& userId, std::vector<Statement> write, const Reply<Nothing>& reply);

  /// Whom all the given keys name.
  void find(const Caller& caller, const PersonKeys& keys, const Reply<Account>& reply);
  /// One for each of them. This server knows its own users, and the database those of the others.
  void findStatus(const std::vector<std::string>& users,
                  std::function<void(const std::vector<FriendStatus>&)> handler) const;
  /// Tells those who watch this user where he is, unless they were told the same before.
  void tellWatchers(const std::string& userId);
  void addWebCalls();

  Office office;
  /// Who hears of whom, both ways.
  std::map<std::string, std::set<ConnectionId>, std::less<>> watchers;
  std::map<ConnectionId, std::vector<std::string>> watched;
  /// Whether a watched user was online when the watchers were told last, and in which room.
  std::map<std::string, std::pair<bool, std::string>> lastTold;
};

}  // namespace game::online
