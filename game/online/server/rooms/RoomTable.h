#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/server/Peers.h"

namespace game::online {

/// Whether anybody can come back to it. Without anybody it is deleted.
bool HasSeats(const RoomState& room);

/// What creates a room after its first step. Refused where the name is taken.
std::vector<Statement> CreateStatements(const RoomState& room, int64_t now);
/// From where: the lists have something of everybody, however many rooms one network makes.
Statement AddOrigin(const std::string& room, const std::string& address);

/// What writes a step that has just been made. Refused unless it follows the last one that was written, and where a
/// member has made it who is no longer there by this connection.
std::vector<Statement> StepStatements(const RoomState& room, const RoomStep& step, int64_t now, const Presence& author);

std::vector<Statement> DeleteStatements(const std::string& room);
/// He has none there any more, also where the room can't be read.
Statement ForgetSeat(const std::string& userId, const std::string& room);

/// A damaged room goes out of all lists but this one, of names.
Statement PutAsideStatement(const std::string& name);
Statement DamagedStatement();

/// Reads a room and the steps that lead on from there.
Statement LoadStatement(const std::string& name);
RoomState LoadRoom(const Rows& rows);

/// The rooms in which somebody has a seat, and those that anybody may join, without their games.
Statement SeatsStatement(const std::string& userId);
Statement SeatNamesStatement(const std::string& userId);
Statement JoinableStatement();
/// Those that anybody may join and where somebody is now.
Statement LobbyStatement();
/// A row for a room that anybody may join.
Statement IsJoinableStatement(const std::string& name);

/// In how many rooms somebody has a seat: nobody fills the lobby, or the disk.
Statement CountSeatsStatement(const std::string& userId);
bool HasTooManySeats(const Rows& counted);

/// What others see of a property. Whether a room has a password is all that they learn of it.
Value ShownInLists(const RoomState& room, std::string_view key);
RoomState ShownToMembers(RoomState room);

/// One room in the same way.
Statement SummaryStatement(const std::string& name);
std::vector<RoomState> Summaries(const Rows& rows);
/// A room without its game, and with what belongs to its players alone: lists of rooms stay short, whatever stands in
/// them.
RoomState Summary(const RoomState& room);

}  // namespace game::online
