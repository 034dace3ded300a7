#pragma once

#include <memory>
#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/server/Office.h"

// Whom the games of rooms wait for, and what those hear of it who are away.

namespace game::online {

/// Somebody who will move. Those of the lowest group may do so now.
struct Mover {
  int32_t Actor = 0;
  int32_t Group = 0;
  std::string Nickname;
};

/// In the order in which they will move, without those who won't come back.
std::vector<Mover> MoversIn(const RoomState& room);
/// Whom the game waits for.
std::vector<int32_t> AwaitedIn(const RoomState& room);

/// What is written together with a step that the room is about to make: news for those who are away, and in games over
/// days until when somebody has to move.
struct TurnNews {
  std::vector<Statement> Write;
  /// Users who are called by it.
  std::vector<std::string> Called;
};
TurnNews NewsOfTurn(const RoomState& room, RoomStep step, int64_t now);

/// Rooms in which the time has run out, each with its step.
Statement LateRoomsStatement(int64_t now);
/// Summaries of those in which it soon will, unless somebody was warned.
Statement HurriedRoomsStatement(int64_t now);
std::vector<Statement> WarnStatements(const RoomState& room, int64_t now);

}  // namespace game::online
