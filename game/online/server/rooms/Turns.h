#pragma once

#include <memory>
#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/server/storage/Database.h"

// Whose turn it is in a room's game, the time limits for moves, and the notifications for players who are away.

namespace game::online {

/// A player who will move. All players of the lowest group may move now.
struct Mover {
  int32_t Actor = 0;
  int32_t Group = 0;
  std::string Nickname;
};

/// Returns the people who will move, in order, without those who have been removed.
std::vector<Mover> MoversIn(const RoomState& room);
/// Returns the numbers of the players whose turn it is.
std::vector<int32_t> AwaitedIn(const RoomState& room);

/// What the server does when the time for a move has run out.
struct LimitEnd {
  std::vector<RoomChange> Changes;
  std::vector<Statement> Write;
};
/// Removes the players whose time has run out. In a live game, these are only players who have been away for all of
/// that time. If it still waits for others, who have left later, the limit becomes that of the first of them. `lately`
/// is the result of IsLateStatement.
LimitEnd EndLimitOf(const RoomState& room, const Rows& lately, int64_t now);

/// What a step changes for players who are away.
struct TurnNews {
  std::vector<Statement> Write;
  /// Ids of users who get a mail because it is their turn.
  std::vector<std::string> Called;
};
/// Returns the notifications that belong to a step, which isn't applied to the room yet. Adds to the step until when
/// the next players have to move.
TurnNews NewsOfTurn(const RoomState& room, RoomStep& step, int64_t now);

/// Finds the names of the next hundred rooms, after this name, in which the time for a move has run out.
Statement LateRoomsStatement(const std::string& after);
/// Finds a row if the time for a move has run out in this room; otherwise none. For EndLimitOf, there is a row for each
/// player who has left the room in the last three minutes, with his user id and the milliseconds that are left of these
/// minutes.
Statement IsLateStatement(const std::string& room);
/// Finds the summaries and names of the next hundred rooms, after this name, in which the time will soon run out and
/// nobody was warned.
Statement HurriedRoomsStatement(const std::string& after, int64_t now);
/// Returns the name of the room after which the next search begins, from the rows that LateRoomsStatement or
/// HurriedRoomsStatement has found. It is empty once all rooms were searched.
std::string EndOfLook(const Rows& rooms);
std::vector<Statement> WarnStatements(const RoomState& room, int64_t now);

}  // namespace game::online
