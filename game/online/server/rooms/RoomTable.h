#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

/// Whether anybody can come back to it. Without anybody it is deleted.
bool HasSeats(const RoomState& room);

/// What creates a room after its first step. Refused where the name is taken.
std::vector<Statement> CreateStatements(const RoomState& room, int64_t now);

/// What writes a step that has just been made. Refused unless it follows the last one that was written.
std::vector<Statement> StepStatements(const RoomState& room, const RoomStep& step, int64_t now);

/// Reads a room and the steps that lead on from there.
Statement LoadStatement(const std::string& name);
RoomState LoadRoom(const Rows& rows);

/// The rooms in which somebody has a seat, and those that anybody may join, without their games.
Statement SeatsStatement(const std::string& userId);
Statement JoinableStatement();
/// Those that anybody may join and where somebody is now.
Statement LobbyStatement();
/// A row for a room that anybody may join.
Statement IsJoinableStatement(const std::string& name);

/// In how many rooms somebody has a seat: nobody fills the lobby, or the disk.
Statement CountSeatsStatement(const std::string& userId);
bool HasTooManySeats(const Rows& counted);

/// What lists show of a property. Whether a room has a password is all that others learn of it.
Value ShownInLists(const RoomState& room, std::string_view key);

/// One room in the same way.
Statement SummaryStatement(const std::string& name);
std::vector<RoomState> Summaries(const Rows& rows);
/// A room without its game.
RoomState Summary(const RoomState& room);

}  // namespace game::online
