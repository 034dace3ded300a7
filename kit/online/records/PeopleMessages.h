#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "kit/online/records/UserRecords.h"

namespace game::online {

/// Another user, as he stands to whoever asks.
struct Relation {
  online::Account Account;
  bool IsOnline = false;
  /// Invalid where nobody asked for it.
  systems::FriendState State = systems::FriendState::Invalid;
  int64_t Since = 0;
};

/// Those that exist, in the order of their ids.
struct GetPeople {
  static constexpr uint8_t Kind = 37;
  using Answer = std::vector<Relation>;
  std::vector<std::string> UserIds;
};

/// Friends, invitations both ways, and blocked ones.
struct GetRelations {
  static constexpr uint8_t Kind = 38;
  using Answer = std::vector<Relation>;
  /// Invalid for all.
  systems::FriendState State = systems::FriendState::Invalid;
  int32_t Limit = 0;
};

}  // namespace game::online
