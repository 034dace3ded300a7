#pragma once

#include <memory>
#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/server/storage/Database.h"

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
/// Who loses his seat when the time has run out. In a live game, whoever is there may think as long as he likes.
std::vector<int32_t> LateIn(const RoomState& room);

/// What is written together with a step that the room is about to make: news for those who are away.
struct TurnNews {
  std::vector<Statement> Write;
  /// Users who are called by it.
  std::vector<std::string> Called;
};
/// Adds to the step until when somebody has to move.
TurnNews NewsOfTurn(const RoomState& room, RoomStep& step, int64_t now);

/// The names of rooms in which the time has run out: the next hundred after this name.
Statement LateRoomsStatement(const std::string& after);
/// A row if this is one of them.
Statement IsLateStatement(const std::string& room);
/// Summaries and names of the next hundred rooms after this name in which the time will soon run out, and nobody was
/// warned.
Statement HurriedRoomsStatement(const std::string& after, int64_t now);
/// The name after which the next look for such rooms goes on. It is empty once all were looked at.
std::string EndOfLook(const Rows& rooms);
std::vector<Statement> WarnStatements(const RoomState& room, int64_t now);

}  // namespace game::online
