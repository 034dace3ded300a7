#include "game/online/server/rooms/RoomTable.h"

#include <algorithm>

#include "engine/connection/Network.h"
#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "game/online/server/rooms/RoomLimits.h"
#include "game/online/server/storage/StepTable.h"
#include "game/rules/model/LogicConsts.h"

namespace game::online {

namespace {

constexpr const char* Create =
    "INSERT INTO rooms (name, step, joinable, summary, state) VALUES ($1, $2, $3, $4, $5) ON CONFLICT DO NOTHING";
/// The condition for writing a step: its number follows that of the last step, and its author is still in the room by
/// the same connection. For a step of the server itself, $5 is empty.
#define IF_NEXT                                                                         \
  " WHERE name = $1 AND step = $2 - 1 AND ($5 = '' OR EXISTS (SELECT 1 FROM presences " \
  "WHERE subject = 'room/' || $1 AND account = $5 AND server = $6 AND connection = $7))"
/// Sets the column `joinable` to $3. If $3 is -1, a damaged room stays damaged, and any other room gets the value 0, so
/// that lists of open rooms don't show it.
#define SET_JOINABLE "joinable = CASE WHEN $3 < 0 AND joinable >= 0 THEN 0 ELSE $3 END"
constexpr StepSql Steps = {
    .UpdateRoom = "UPDATE rooms SET step = $2, " SET_JOINABLE ", summary = $4" IF_NEXT,
    .UpdateRoomAndSnapshot = "UPDATE rooms SET step = $2, " SET_JOINABLE ", summary = $4, state = $8" IF_NEXT,
    .AddStep = "INSERT INTO room_steps (room, number, step) VALUES ($1, $2, $3)",
    .DeleteSteps = "DELETE FROM room_steps WHERE room = $1"};
constexpr const char* Delete = "DELETE FROM rooms WHERE name = $1 AND step = $2 - 1";
constexpr const char* AddSeat = "INSERT INTO seats (account, room) VALUES ($1, $2) ON CONFLICT DO NOTHING";
constexpr const char* DeleteAny = "DELETE FROM rooms WHERE name = $1";
constexpr const char* ForgetSeats = "DELETE FROM seats WHERE room = $1";
constexpr const char* ForgetOne = "DELETE FROM seats WHERE account = $1 AND room = $2";
constexpr const char* PutAside = "UPDATE rooms SET joinable = -1, move_until = 0 WHERE name = $1";
constexpr const char* Damaged = "SELECT name FROM rooms WHERE joinable < 0 ORDER BY name";
constexpr const char* Load =
    "SELECT state, NULL FROM rooms WHERE name = $1 UNION ALL "
    "SELECT NULL, step FROM (SELECT step FROM room_steps WHERE room = $1 ORDER BY number) AS steps";
constexpr const char* SeatNames = "SELECT room FROM seats WHERE account = $1";
constexpr const char* Seats = "SELECT summary FROM rooms JOIN seats ON room = name WHERE account = $1 ORDER BY name";
constexpr const char* WriteOrigin = "UPDATE rooms SET network = $2 WHERE name = $1";
/// Finds up to 500 open rooms. The list takes from each network the room that was changed last, then from each network
/// the second one, and so on, so that no network fills the list. The search takes the same time however many rooms one
/// network has.
#define OPEN_ROOMS(condition)                                                                                   \
  "WITH RECURSIVE networks (mark) AS (SELECT CAST(-1 AS BIGINT) UNION ALL SELECT (SELECT network FROM rooms "   \
  "WHERE joinable > 0 AND network > mark ORDER BY network LIMIT 1) FROM networks WHERE mark IS NOT NULL), "     \
  "newest (mark, since) AS MATERIALIZED (SELECT mark, coalesce((SELECT joinable FROM rooms WHERE joinable > 0 " \
  "AND network = mark ORDER BY joinable DESC LIMIT 1 OFFSET 499), 1) FROM networks), "                          \
  "shown AS (SELECT name, row_number() OVER (PARTITION BY network ORDER BY joinable DESC, name) AS place "      \
  "FROM newest JOIN rooms ON network = mark WHERE joinable > 0 AND joinable >= since" condition                 \
  " ORDER BY place, joinable DESC, name LIMIT 500) SELECT summary FROM rooms JOIN shown USING (name)"
constexpr const char* Joinable = OPEN_ROOMS("");
constexpr const char* RoomsInLobby =
    OPEN_ROOMS(" AND EXISTS (SELECT 1 FROM presences WHERE subject = 'room/' || name)");
constexpr const char* IsStillJoinable = "SELECT 1 FROM rooms WHERE name = $1 AND joinable > 0";
constexpr const char* CountSeats =
    "SELECT count(*), coalesce(sum(CASE WHEN joinable > 0 THEN 1 ELSE 0 END), 0) "
    "FROM seats JOIN rooms ON name = room WHERE account = $1";
constexpr const char* One = "SELECT summary FROM rooms WHERE name = $1";

/// Returns the value of the column `joinable` for a room. It is `now` if the room can be joined, and the lists are
/// sorted by it. Otherwise it is 0.
int64_t joinableAt(const RoomState& room, int64_t now) {
  return room.Open && !Read<bool>(room.Properties, MultiplayerConsts_core::GameStartedKey) ? now : 0;
}

/// Returns the value of the column `joinable` after a step. It is -1 if the room can't be joined and the step has no
/// move. Then a damaged room stays marked as damaged, because only a move proves that its game can be played again.
int64_t joinableAfter(const RoomState& room, const RoomStep& step, int64_t now) {
  const auto joinable = joinableAt(room, now);
  return joinable > 0 || FindEvent(step.Changes, RoomEventCode::MadeActions) ? joinable : -1;
}

/// Whether the whole room is stored in place of this step. That is done for steps with a saved game, and for long steps
/// without a move, so that nobody can fill the disk with such steps. Those of real players are short.
bool storesWhole(const RoomStep& step) {
  constexpr size_t LongestStep = 2'000;
  return SavesGame(step) ||
         (!FindEvent(step.Changes, RoomEventCode::MadeActions) && Packed(step).Data.size() > LongestStep);
}

/// Adds the statements that give a seat to each user who can come back to the room.
void addSeats(std::vector<Statement>& statements, const RoomState& room) {
  for (const auto& [number, actor] : room.Actors) {
    if (!room.IsRemoved(number)) statements.push_back({AddSeat, {actor.UserId, room.Name}});
  }
}

bool changesSeats(const RoomChange& change) {
  return std::holds_alternative<ActorJoined>(change) || std::holds_alternative<ActorLeft>(change) ||
         std::holds_alternative<ActorRemoved>(change);
}

}  // namespace

bool HasSeats(const RoomState& room) {
  return std::ranges::any_of(room.Actors, [&room](const auto& actor) { return !room.IsRemoved(actor.first); });
}

RoomState Summary(const RoomState& room) {
  const auto aiPlayers = AIPlayersIn(room);
  const auto isTold = [&](std::string_view key) {
    int32_t number = 0;
    const auto* property = FindProperty(key, &number);
    switch (property ? property->Index : KeyIndex::None) {
      case KeyIndex::None:
        return true;
      case KeyIndex::Actor:
        return room.FindActor(number) != nullptr;
      case KeyIndex::AISeat:
        return std::ranges::find(aiPlayers, number) != aiPlayers.end();
      case KeyIndex::Message:
        return false;
      default:
        return number < LogicConsts::MaxPlayersNumber;
    }
  };
  RoomState summary;
  summary.Name = room.Name;
  summary.MaxPlayers = room.MaxPlayers;
  summary.Open = room.Open;
  summary.Visible = room.Visible;
  summary.ListedKeys = room.ListedKeys;
  for (const auto& [key, value] : room.Properties) {
    if (isTold(key)) summary.Properties.emplace(key, value);
  }
  summary.Actors = room.Actors;
  summary.Master = room.Master;
  summary.Step = room.Step;
  summary.Removed = room.Removed;
  return summary;
}

std::vector<Statement> CreateStatements(const RoomState& room, int64_t now) {
  std::vector<Statement> statements = {
      {Create, {room.Name, room.Step, joinableAt(room, now), Packed(Summary(room)), Packed(room)}, true}};
  addSeats(statements, room);
  return statements;
}

Statement AddOrigin(const std::string& room, const std::string& address) {
  return {WriteOrigin, {room, engine::NetworkNumberOf(address)}};
}

std::vector<Statement> StepStatements(const RoomState& room, const RoomStep& step, int64_t now,
                                      const Presence& author) {
  if (!HasSeats(room)) return {{Delete, {room.Name, room.Step}, true}, ForgetInvitationsTo(room.Name)};

  Row row = {room.Name,     room.Step,        joinableAfter(room, step, now), Packed(Summary(room)), author.UserId,
             author.Server, author.Connection};
  auto statements = WriteStep(Steps, std::move(row), room, step, storesWhole(step));
  if (std::ranges::any_of(step.Changes, changesSeats)) {
    statements.push_back({ForgetSeats, {room.Name}});
    addSeats(statements, room);
  }
  return statements;
}

std::vector<Statement> DeleteStatements(const std::string& room) {
  return {{DeleteAny, {room}}, ForgetInvitationsTo(room)};
}

Statement ForgetSeat(const std::string& userId, const std::string& room) {
  return {ForgetOne, {userId, room}};
}

Statement PutAsideStatement(const std::string& name) {
  return {PutAside, {name}};
}

Statement DamagedStatement() {
  return {Damaged, {}};
}

Statement LoadStatement(const std::string& name) {
  return {Load, {name}};
}

RoomState LoadRoom(const Rows& rows) {
  return ReadRoom<RoomState, RoomStep>(rows);
}

Statement SeatsStatement(const std::string& userId) {
  return {Seats, {userId}};
}

Statement RoomNamesStatement(const std::string& userId) {
  return {SeatNames, {userId}};
}

Statement JoinableStatement() {
  return {Joinable, {}};
}

Statement LobbyStatement() {
  return {RoomsInLobby, {}};
}

Statement IsJoinableStatement(const std::string& name) {
  return {IsStillJoinable, {name}};
}

Statement CountSeatsStatement(const std::string& userId) {
  return {CountSeats, {userId}};
}

bool HasTooManySeats(const Rows& counted) {
  return std::get<int64_t>(counted.at(0)[0]) >= MostSeats || std::get<int64_t>(counted[0][1]) >= MostOpenRooms;
}

Value ShownInLists(const RoomState& room, std::string_view key) {
  const auto& value = Find(room.Properties, key);
  return key == MultiplayerConsts_core::RoomOptionsPasswordKey && !value.IsNull() ? Value(true) : value;
}

RoomState ShownToMembers(RoomState room) {
  const auto password = room.Properties.find(MultiplayerConsts_core::RoomOptionsPasswordKey);
  if (password != room.Properties.end()) password->second = ShownInLists(room, password->first);
  return room;
}

Statement SummaryStatement(const std::string& name) {
  return {One, {name}};
}

std::vector<RoomState> Summaries(const Rows& rows) {
  return UnpackedRows<RoomState>(rows);
}

}  // namespace game::online
