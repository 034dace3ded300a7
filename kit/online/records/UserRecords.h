#pragma once

#include <cstdint>
#include <string>
#include <vector>

// How the game server describes users. The names of the fields are those of the JSON.

namespace game::online::systems {

/// How the server's list of friends sees somebody.
enum class FriendState : int32_t {
  Invalid = -1,
  MutualFriends,
  FriendInvitationSent,
  FriendInvitationReceived,
  Blocked,
};

struct LastOnline {
  std::string userId = {};
  int64_t creationTime = 0;
};

/// Who was there last. The server keeps it as an object for everybody.
struct LastOnlineList {
  std::vector<LastOnline> lastOnlineList = {};
};

/// Whom a search has found.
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
  /// Both in seconds since 1970.
  int64_t createTime = 0;
  int64_t updateTime = 0;
};

}  // namespace game::online::systems
