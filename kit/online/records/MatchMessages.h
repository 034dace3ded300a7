#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "kit/online/records/Match.h"

// Requests of the second layer of online play for rooms and stored objects. Kind is the number of a request on the
// wire: see AddedMessages.h.

namespace game::online {

/// Enters a room. The answer is the whole room; its later changes follow as MatchStep messages. A user who is in
/// another room leaves that room.
struct JoinMatch {
  static constexpr uint8_t Kind = 31;
  using Answer = systems::Match;
  std::string Id;
  std::string Password;
};

struct LeaveMatch {
  static constexpr uint8_t Kind = 32;
  using Answer = Nothing;
  std::string Id;
};

/// Asks for a change of the room. The MatchStep with the change arrives before the answer.
struct ChangeMatch {
  static constexpr uint8_t Kind = 33;
  using Answer = Nothing;
  std::string Id;
  /// The kind of the change, as a systems::RoomOpCode. State is the record that belongs to this code, as JSON.
  int64_t Code = 0;
  std::string State;
  /// The number of the last step that this device has applied.
  int64_t LastAppliedStep = 0;
};

struct StoredObject {
  std::string Key;
  std::string UserId;
  /// The value, as JSON.
  std::string Value;
};

struct ListObjects {
  static constexpr uint8_t Kind = 35;
  using Answer = std::vector<StoredObject>;
  std::string Collection;
  /// The id of the owner, or ServerConsts::GlobalDataUserID for objects that belong to all.
  std::string UserId;
  int32_t Limit = 0;
};

struct ChangeUsername {
  static constexpr uint8_t Kind = 36;
  using Answer = std::string;
  std::string Username;
};

}  // namespace game::online
