#pragma once

#include <memory>
#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/server/storage/Database.h"

// Whose turn it is in a room's game, the time limits for moves, and the notifications for players who are away.

namespace game::online {

/// A player who will move, with the group in which he moves. All players of the lowest group may move now.
struct Mover {
  int32_t Actor = 0;
  int32_t Group = 0;
  std::string Nickname;
};

/// Returns the human players who will move, in order, without those who have been removed.
std::vector<Mover> MoversIn(const RoomState& room);
/// Returns the numbers of the players whose turn it is.
std::vector<int32_t> AwaitedIn(const RoomState& room);

/// What the server changes in a room and writes when the time for a move has run out.
struct LimitEnd {
  std::vector<RoomChange> Changes;
  std::vector<Statement> Write;
};
/// Returns the changes that remove the players whose time has run out. In a live game, only one player is removed,
/// who has been away for the whole time. If the game still waits for others who are away, they get the whole time from
/// now on. `lately` is the result of IsLateStatement.
LimitEnd EndLimitOf(const RoomState& room, const Rows& lately, int64_t now);

/// What has to be written and mailed for players who are away, because of one step.
struct TurnNews {
  std::vector<Statement> Write;
  /// Ids of users who get a mail because it is their turn.
  std::vector<std::string> Called;
};
/// Returns the notifications that a step causes. `room` is the room before the step. Also adds to the step until when
/// the next players have to move.
TurnNews NewsOfTurn(const RoomState& room, RoomStep& step, int64_t now);

/// Finds the rooms in which the time for a move has run out: the names of the first hundred after the name `after`.
Statement LateRoomsStatement(const std::string& after);
/// Finds at least one row if the time for a move has run out in this room, and none otherwise. If players have left the
/// room no longer ago than a live game waits for them, there is a row with the user id of each, which EndLimitOf reads.
Statement IsLateStatement(const std::string& room);
/// Finds the rooms in which the time for a move will soon run out and nobody has been warned: summaries and names of
/// the first hundred after the name `after`.
Statement HurriedRoomsStatement(const std::string& after, int64_t now);
/// Reads the rows that LateRoomsStatement or HurriedRoomsStatement has found. Returns the name to pass as `after` in
/// the next search; empty if all rooms have been searched.
std::string EndOfLook(const Rows& rooms);
std::vector<Statement> WarnStatements(const RoomState& room, int64_t now);

}  // namespace game::online
