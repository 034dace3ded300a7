#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

/// What all users may read of an account. Its e-mail address is left empty.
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

/// Blocks a user: he is removed from the friends, and can't add the blocking user as a friend or send him invitations.
/// RemoveFriend ends the block.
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
  /// What the user is accused of, as bit flags of AbusiveBehaviour.
  int32_t Causes = 0;
  std::string Message;
};

struct FindPerson {
  using Answer = Account;
  PersonKeys Who;
};

/// Requests another user's account, and those of his statistics that are named.
struct GetPerson {
  using Answer = Person;
  std::string UserId;
  std::vector<std::string> Statistics;
};

struct FriendStatus {
  std::string UserId;
  bool IsOnline = false;
  /// The name of the room in which the user is. It is empty if he is in none, or if the receiver of the status may not
  /// know the room.
  std::string Room;
};

/// Requests the status of each user, in the order of the ids. After that, the server also sends a FriendStatus whenever
/// the status of one of these users changes, until the client requests other users.
struct GetFriendStatus {
  using Answer = std::vector<FriendStatus>;
  std::vector<std::string> UserIds;
};

}  // namespace game::online
