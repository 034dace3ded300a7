#include "game/online/server/Peers.h"

#include <fmt/format.h>

#include <charconv>
#include <cstring>
#include <utility>

namespace game::online {

namespace {

/// Milliseconds between two searches for dead servers.
constexpr int64_t SearchInterval = 1'000;
/// How long a server has to seem dead before its users are reported as gone, in milliseconds. After a restart of the
/// database, all servers need a moment to connect again.
constexpr int64_t TimeUntilDead = 5'000;

constexpr const char* AddServer = "INSERT INTO servers (id) VALUES ($1) ON CONFLICT DO NOTHING";
constexpr const char* FindOtherServers = "SELECT id FROM servers WHERE id <> $1";
/// Finds the servers that have died. Each running server holds the advisory lock with its id (see Listener), so a
/// server whose lock can be taken no longer runs.
constexpr const char* FindDeadServers = "SELECT id FROM servers WHERE id <> $1 AND pg_try_advisory_xact_lock(id)";
/// The condition that a server's advisory lock is free, for statements about a dead server. The server may have come
/// back since it was found dead.
#define IF_STILL_DEAD " AND (SELECT pg_try_advisory_xact_lock($1))"
#define FIND_MEMBERS(condition) \
  "SELECT subject, account, connection FROM presences WHERE server = $1" condition " LIMIT 1000"
#define DELETE_SERVER(condition) \
  "DELETE FROM servers WHERE id = $1 AND NOT EXISTS (SELECT 1 FROM presences WHERE server = $1)" condition

/// Milliseconds since 1970 by the database's clock, because the clocks of servers may differ.
#define DATABASE_TIME "(extract(epoch FROM now()) * 1000)::bigint"
/// Deletes steps from the table `news` after a minute. By then all servers have read them. Leaves out the steps that
/// another server is deleting.
constexpr const char* DeleteOldNews =
    "DELETE FROM news WHERE (subject, number) IN (SELECT subject, number FROM news "
    "WHERE time < " DATABASE_TIME " - 60000 FOR UPDATE SKIP LOCKED)";

constexpr const char* AddPresence =
    "INSERT INTO presences (subject, account, server, connection) VALUES ($1, $2, $3, $4) "
    "ON CONFLICT (subject, account) DO UPDATE SET server = excluded.server, connection = excluded.connection";
constexpr const char* RemovePresence =
    "DELETE FROM presences WHERE subject = $1 AND account = $2 AND server = $3 AND connection = $4";
constexpr const char* FindPresence = "SELECT server, connection FROM presences WHERE subject = $1 AND account = $2";

constexpr const char* FindElsewhere = "SELECT account FROM presences WHERE subject = $1 AND server <> $2";

/// Adds a step to the table `news`, unless all members of the room are at this server.
constexpr const char* AddStep =
    "INSERT INTO news (subject, number, step, time) SELECT $1, $2, $3, " DATABASE_TIME
    " "
    "WHERE EXISTS (SELECT 1 FROM presences WHERE subject = $1 AND server <> $4) "
    "ON CONFLICT (subject, number) DO UPDATE SET step = excluded.step, time = excluded.time";
constexpr const char* FindSteps =
    "SELECT step FROM news WHERE subject = $1 AND number > $2 AND number <= $3 ORDER BY number";
constexpr const char* Notify = "SELECT pg_notify(current_schema(), $1)";

int64_t newServerId(const std::string& bytes) {
  int64_t id = 0;
  std::memcpy(&id, bytes.data(), sizeof(id));
  return id;
}

}  // namespace

std::optional<std::string> NameIn(std::string_view subject, std::string_view kind) {
  if (!subject.starts_with(kind) || subject.substr(kind.size(), 1) != "/") return {};
  return std::string(subject.substr(kind.size() + 1));
}

Peers::Peers(Surroundings& surroundings, Storage& storage)
    : surroundings(surroundings), storage(storage), id(newServerId(surroundings.RandomBytes(sizeof(int64_t)))) {
  Enter();
}

void Peers::Enter() {
  storage.Write({{AddServer, {id}}});
}

Statement Peers::Arrive(const std::string& subject, const Presence& who) {
  return {AddPresence, {subject, who.UserId, who.Server, who.Connection}};
}

Statement Peers::Depart(const std::string& subject, const Presence& who) {
  return {RemovePresence, {subject, who.UserId, who.Server, who.Connection}};
}

Statement Peers::Find(const std::string& subject, const std::string& userId) {
  return {FindPresence, {subject, userId}};
}

bool Peers::IsElsewhere(const Rows& found, const Presence& who) {
  return !found.empty() && found[0] != Row{who.Server, who.Connection};
}

Statement Peers::FindMembersElsewhere(const std::string& subject, int64_t server) {
  return {FindElsewhere, {subject, server}};
}

Statement Peers::AddNews(const std::string& room, int64_t number, std::string step) const {
  return {AddStep, {room, number, Blob{std::move(step)}, id}};
}

Statement Peers::FindNews(const std::string& room, int64_t after, int64_t last) {
  return {FindSteps, {room, after, last}};
}

std::vector<Statement> Peers::Announce(const std::string& subject, int64_t number) const {
  if (!storage.IsShared()) return {};
  return {{Notify, {fmt::format("{} {} {}", id, number, subject)}}};
}

std::optional<News> Peers::Read(const std::string& announced) const {
  const auto* const end = announced.data() + announced.size();
  int64_t server = 0;
  News news;
  const auto* next = std::from_chars(announced.data(), end, server).ptr;
  if (server == id || next == end) return {};
  next = std::from_chars(next + 1, end, news.Number).ptr;
  if (next == end) return {};
  news.Subject.assign(next + 1, end);
  return news;
}

void Peers::Serve(const GoneHandler& gone) {
  if (IsLooking() || surroundings.SteadyNow() < nextLook) return;
  nextLook = surroundings.SteadyNow() + SearchInterval;
  const auto place = std::make_shared<bool>();
  look = place;
  const bool isShared = storage.IsShared();
  // Enter this server in the table again, in case the database has been restored from a backup. The empty handler keeps
  // Storage from repeating the write after a failure, because the next search makes it anyway.
  if (isShared) storage.Write({{DeleteOldNews, {}}, {AddServer, {id}}}, [](WriteResult) {});
  storage.Read({isShared ? FindDeadServers : FindOtherServers, {id}}, [this, isShared, gone, place](const Rows& rows) {
    const auto now = surroundings.SteadyNow();
    const auto before = std::exchange(suspects, {});
    for (const auto& row : rows) {
      const auto server = std::get<int64_t>(row[0]);
      const auto known = before.find(server);
      const auto since = suspects[server] = known == before.end() ? now : known->second;
      if (isShared && now - since < TimeUntilDead) continue;
      storage.Read({isShared ? FIND_MEMBERS(IF_STILL_DEAD) : FIND_MEMBERS(""), {server}},
                   [gone, server](const Rows& members) {
                     for (const auto& member : members) {
                       gone(std::get<std::string>(member[0]),
                            {server, std::get<int64_t>(member[2]), std::get<std::string>(member[1])});
                     }
                   });
      storage.Write({{isShared ? DELETE_SERVER(IF_STILL_DEAD) : DELETE_SERVER(""), {server}, false, FurtherRows::All}});
    }
  });
}

}  // namespace game::online
