#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/server/Peers.h"

namespace game::online {

/// Whether anybody still has a seat in the room. Without any, it is deleted.
bool HasSeats(const RoomState& room);

/// Returns the statements that create a room whose first step is made. They are refused if the name is taken.
std::vector<Statement> CreateStatements(const RoomState& room, int64_t now);
/// Notes the network from which the room was created. Lists show some rooms of every network, however many one network
/// creates.
Statement AddOrigin(const std::string& room, const std::string& address);

/// Returns the statements that write a step. `room` already contains it. They are refused unless it follows the last
/// written step, and if its author has left or come by another connection since.
std::vector<Statement> StepStatements(const RoomState& room, const RoomStep& step, int64_t now, const Presence& author);

std::vector<Statement> DeleteStatements(const std::string& room);
/// Deletes the user's seat from the table of seats. It works for damaged rooms, too.
Statement ForgetSeat(const std::string& userId, const std::string& room);

/// PutAsideStatement removes a damaged room from all lists. DamagedStatement finds the names of all these rooms.
Statement PutAsideStatement(const std::string& name);
Statement DamagedStatement();

/// Finds a stored room and the steps that came after it, for LoadRoom.
Statement LoadStatement(const std::string& name);
RoomState LoadRoom(const Rows& rows);

/// These statements find summaries of rooms, for Summaries: those in which a user has a seat, and those that anybody
/// may join. SeatNamesStatement finds only names.
Statement SeatsStatement(const std::string& userId);
Statement SeatNamesStatement(const std::string& userId);
Statement JoinableStatement();
/// Finds summaries of the rooms that anybody may join and in which a member is at the moment.
Statement LobbyStatement();
/// Finds a row if anybody may join this room.
Statement IsJoinableStatement(const std::string& name);

/// Counts the rooms in which a user has a seat. HasTooManySeats says whether the user may take no further one, so that
/// nobody fills the lobby or the disk.
Statement CountSeatsStatement(const std::string& userId);
bool HasTooManySeats(const Rows& counted);
/// Finds the names of the open rooms in which both users have a seat. Their games haven't started.
Statement CommonWaitingRoomsStatement(const std::string& one, const std::string& other);

/// Returns a property as other users see it. Of a password, they only learn whether there is one.
Value ShownInLists(const RoomState& room, std::string_view key);
RoomState ShownToMembers(RoomState room);

/// Finds the summary of one room, for Summaries.
Statement SummaryStatement(const std::string& name);
std::vector<RoomState> Summaries(const Rows& rows);
/// Returns the room without its game and chat, and only with properties that belong to its present players. So lists of
/// rooms stay short.
RoomState Summary(const RoomState& room);

}  // namespace game::online
