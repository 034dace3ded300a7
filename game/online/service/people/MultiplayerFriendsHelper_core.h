#pragma once

#include <map>
#include <set>

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IPeople.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The user's friends and who was there last, with who of them is online. The server tells of each change at once.
class MultiplayerFriendsHelper_core : public IPeople {
public:
  /// The clock counts milliseconds.
  MultiplayerFriendsHelper_core(online::Connection& connection, online::RoomClient& client,
                                ProfanityHelper_core& profanityHelper, std::function<int64_t()> clock);

  /// Whoever has signed in.
  void SetLocalUser(std::string userId) { localUserId = std::move(userId); }
  /// Asks for both lists.
  void Refresh();
  /// To be called often.
  void Service();
  /// Others of whom somebody wants to know whether they are online.
  void Watch(const std::string& userId);

  std::vector<Person> Friends() const override { return shown(friends); }
  std::vector<Person> LastSeen() const override { return shown(lastSeen); }
  bool IsOnline(const std::string& userId) const override;
  bool IsFriend(const std::string& userId) const override;
  bool Find(const PersonQuery& who) override;
  bool Describe(const std::string& userId) override;
  bool AddFriend(const std::string& userId) override;
  bool RemoveFriend(const std::string& userId) override;
  bool IsBlocked(const std::string& userId) const override { return blocked.contains(userId); }
  bool Block(const std::string& userId) override;
  bool Unblock(const std::string& userId) override;
  bool Report(const PlayerReport& report) override;

  /// Whoever is blocked says nothing to the user.
  engine::Event<void()> OnBlockedChanged;

private:
  /// Raises the result, and asks for the lists anew.
  template <typename T>
  bool change(const T& request, const std::string& userId, Result& result);
  void setBlocked(std::set<std::string> people);
  using PersonHandler = std::function<void(const std::optional<Person>& person)>;

  void read(const std::string& userId, PersonHandler handler);
  Person personOf(const online::Account& account) const;
  /// With what is known now; without those whose names nobody has checked.
  std::vector<Person> shown(const std::vector<Person>& people) const;
  void requestStatus();
  void take(const std::vector<online::FriendStatus>& news);
  void onDisconnected();

  online::Connection& connection;
  online::RoomClient& client;
  ProfanityHelper_core& profanityHelper;
  std::function<int64_t()> clock;
  std::string localUserId;
  std::vector<Person> friends;
  std::vector<Person> lastSeen;
  std::set<std::string> others;
  std::set<std::string> blocked;
  std::map<std::string, bool> onlineStatusOfKnownPlayers;
  int64_t nextRefresh = 0;
  engine::Subscription subscriptions[3];
};

}  // namespace game
