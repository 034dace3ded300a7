#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "kit/online/records/Match.h"

// What the second layer asks: rooms of its own, and stored objects. Each request says its place in
// AnyRequest: see AddedMessages.h.

namespace game::online {

/// Everything of the room, and whatever changes in it from then on as a MatchStep. One is in one room at a time.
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

/// One operation. The step that was made of it arrives before the answer.
struct ChangeMatch {
  static constexpr uint8_t Kind = 33;
  using Answer = Nothing;
  std::string Id;
  /// A systems::RoomOpCode, with its record.
  int64_t Code = 0;
  std::string State;
  /// The last step that one has handled.
  int64_t Handled = 0;
};

struct StoredObject {
  std::string Key;
  std::string UserId;
  /// JSON.
  std::string Value;
};

struct ListObjects {
  static constexpr uint8_t Kind = 35;
  using Answer = std::vector<StoredObject>;
  std::string Collection;
  /// Whose they are.
  std::string UserId;
  int32_t Limit = 0;
};

struct ChangeUsername {
  static constexpr uint8_t Kind = 36;
  using Answer = std::string;
  std::string Username;
};

}  // namespace game::online
