#pragma once

#include <map>
#include <set>

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IPeople.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The user's friends, and the users who were online last, with their online status. The server reports each change of
/// a status at once.
class MultiplayerFriendsHelper_core : public IPeople {
public:
  /// `clock` returns the present time in milliseconds.
  MultiplayerFriendsHelper_core(online::Connection& connection, online::RoomClient& client,
                                ProfanityHelper_core& profanityHelper, std::function<int64_t()> clock);

  /// Sets the user who has signed in.
  void SetLocalUser(std::string userId) { localUserId = std::move(userId); }
  /// Requests the user's friends, the users who were online last, and the blocked users.
  void Refresh();
  /// Requests the lists again at regular intervals, while a window shows them. To be called in each frame.
  void Service();
  /// Follows the online status of this user from now on, too, even if he isn't in the lists.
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

  /// The list of blocked users has changed, and with it the chat lines that are shown.
  engine::Event<void()> OnBlockedChanged;

private:
  /// Sends a request that changes the relation to a user. Then raises `result` and requests the lists again.
  template <typename T>
  bool change(const T& request, const std::string& userId, Result& result);
  void setBlocked(std::set<std::string> people);
  using PersonHandler = std::function<void(const std::optional<Person>& person)>;

  void read(const std::string& userId, PersonHandler handler);
  Person personOf(const online::Account& account) const;
  /// Returns the people with their present online status. People whose names haven't been checked for profanity yet are
  /// left out.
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
