#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "game/online/records/Match.h"

// What the game server's layer asks: rooms of its own, stored objects, and procedures by name.

namespace game::online {

/// Everything of the room, and whatever changes in it from then on as a MatchStep. One is in one room at a time.
struct JoinMatch {
  using Answer = systems::Match;
  std::string Id;
  std::string Password;
};

struct LeaveMatch {
  using Answer = Nothing;
  std::string Id;
};

/// One operation. The step that was made of it arrives before the answer.
struct ChangeMatch {
  using Answer = Nothing;
  std::string Id;
  /// A systems::RoomOpCode, with its record.
  int64_t Code = 0;
  std::string State;
  /// The last step that one has handled.
  int64_t Handled = 0;
};

struct CallProcedure {
  using Answer = std::string;
  std::string Id;
  std::string Payload;
};

struct StoredObject {
  std::string Key;
  std::string UserId;
  /// JSON.
  std::string Value;
};

struct ListObjects {
  using Answer = std::vector<StoredObject>;
  std::string Collection;
  /// Whose they are.
  std::string UserId;
  int32_t Limit = 0;
};

struct ChangeUsername {
  using Answer = std::string;
  std::string Username;
};

}  // namespace game::online
