#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Users, as the game server describes them. The fields are named as in the JSON.

namespace game::online::systems {

/// The relation of a user to another one. The numbers are used on the wire and in SQL (RelationTable.cpp).
enum class FriendState : int32_t {
  Invalid = -1,
  MutualFriends = 0,
  FriendInvitationSent = 1,
  FriendInvitationReceived = 2,
  Blocked = 3,
};

struct LastOnline {
  std::string userId = {};
  int64_t creationTime = 0;
};

/// The users who were online last. The server offers the list as a stored object that belongs to all.
struct LastOnlineList {
  std::vector<LastOnline> lastOnlineList = {};
};

/// The answer to a search for a user.
struct UserFromServer {
  std::string userId = {};
  std::string username = {};
  std::string displayName = {};
  std::string avatarUrl = {};
  std::string langTag = {};
  std::string location = {};
  std::string timezone = {};
  std::string appleId = {};
  std::string facebookId = {};
  std::string facebookInstantGameId = {};
  std::string googleId = {};
  std::string gamecenterId = {};
  std::string steamId = {};
  bool online = false;
  int32_t edgeCount = 0;
  /// When the account was made and when the user last signed in, both in seconds since 1970.
  int64_t createTime = 0;
  int64_t updateTime = 0;
};

}  // namespace game::online::systems
