#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "kit/online/records/UserRecords.h"

namespace game::online {

/// Another user, and his relation to the user who asks.
struct Relation {
  online::Account Account;
  bool IsOnline = false;
  /// How the users are related; Invalid in answers to GetPeople, which don't tell the relation.
  systems::FriendState State = systems::FriendState::Invalid;
  int64_t Since = 0;
};

/// Asks for users by their ids. The answer has the order of the ids and leaves out unknown ones.
struct GetPeople {
  static constexpr uint8_t Kind = 37;
  using Answer = std::vector<Relation>;
  std::vector<std::string> UserIds;
};

/// Asks for the friends of the user, his friend requests in both directions, and the users whom he has blocked.
struct GetRelations {
  static constexpr uint8_t Kind = 38;
  using Answer = std::vector<Relation>;
  /// The state of the wanted relations; Invalid for all relations.
  systems::FriendState State = systems::FriendState::Invalid;
  int32_t Limit = 0;
};

}  // namespace game::online
