#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

/// What every user may read of an account. The e-mail address is empty.
struct Person {
  online::Account Account;
  std::vector<Statistic> Statistics;
};

struct GetFriends {
  using Answer = std::vector<Person>;
};

/// Identifies a user. All fields that aren't empty have to match.
struct PersonKeys {
  std::string Email = {};
  std::string UserId = {};
  std::string DisplayName = {};
  std::string Username = {};
};

/// Adds a friend. The answer is false if the user was a friend already.
struct AddFriend {
  using Answer = bool;
  PersonKeys Who;
};

struct RemoveFriend {
  using Answer = Nothing;
  std::string UserId;
};

/// Blocks a user: he is no longer a friend, can't become one by himself, and can't send invitations. RemoveFriend
/// unblocks him.
struct BlockPerson {
  using Answer = Nothing;
  std::string UserId;
};

/// Requests the ids of all users whom this user has blocked.
struct GetBlocked {
  using Answer = std::vector<std::string>;
};

/// Reports a user's misconduct to the operator of the server.
struct ReportPerson {
  using Answer = Nothing;
  std::string UserId;
  /// Flags of AbusiveBehaviour.
  int32_t Causes = 0;
  std::string Message;
};

struct FindPerson {
  using Answer = Account;
  PersonKeys Who;
};

/// Requests another user's account, with the named statistics.
struct GetPerson {
  using Answer = Person;
  std::string UserId;
  std::vector<std::string> Statistics;
};

struct FriendStatus {
  std::string UserId;
  bool IsOnline = false;
  /// The name of the room in which the user is; empty if he is in none, or if the receiver may not know it.
  std::string Room;
};

/// Requests the status of each user, in the order of the ids. Until the next such request, the server also sends a
/// FriendStatus whenever one of them changes.
struct GetFriendStatus {
  using Answer = std::vector<FriendStatus>;
  std::vector<std::string> UserIds;
};

}  // namespace game::online
