#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

/// What everybody may read of an account: no e-mail address.
struct Person {
  online::Account Account;
  std::vector<Statistic> Statistics;
};

struct GetFriends {
  using Answer = std::vector<Person>;
};

/// Whom those that aren't empty name together.
struct PersonKeys {
  std::string Email = {};
  std::string UserId = {};
  std::string DisplayName = {};
  std::string Username = {};
};

/// Whether he wasn't a friend before.
struct AddFriend {
  using Answer = bool;
  PersonKeys Who;
};

struct RemoveFriend {
  using Answer = Nothing;
  std::string UserId;
};

/// He is no friend any more, can't make himself one, and can't invite. RemoveFriend ends it.
struct BlockPerson {
  using Answer = Nothing;
  std::string UserId;
};

/// The ids of those whom the user has blocked.
struct GetBlocked {
  using Answer = std::vector<std::string>;
};

/// Tells whoever runs the server how somebody behaves.
struct ReportPerson {
  using Answer = Nothing;
  std::string UserId;
  /// Bits of AbusiveBehaviour.
  int32_t Causes = 0;
  std::string Message;
};

struct FindPerson {
  using Answer = Account;
  PersonKeys Who;
};

/// With those of his statistics that are named.
struct GetPerson {
  using Answer = Person;
  std::string UserId;
  std::vector<std::string> Statistics;
};

struct FriendStatus {
  std::string UserId;
  bool IsOnline = false;
  /// Empty outside of rooms.
  std::string Room;
};

/// One for each id, in their order. Whatever changes with them follows as a FriendStatus of its own, until the next
/// question.
struct GetFriendStatus {
  using Answer = std::vector<FriendStatus>;
  std::vector<std::string> UserIds;
};

}  // namespace game::online
