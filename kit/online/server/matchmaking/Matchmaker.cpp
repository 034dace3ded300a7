/*
 * Keeps users who wait for a game as rows of the tickets table, and turns fitting groups of them
 * into stored matches. A request is checked, written as a ticket and linked to its connection in
 * `owners`. Serve() then reads the tickets of all servers, lets another thread look for groups,
 * and createMatch() stores each match together with a mark on its tickets. The users hear of it
 * only when a later search reads the marked tickets: each server tells the owners it knows and
 * deletes their tickets.
 */
#include "kit/online/server/matchmaking/Matchmaker.h"

#include <algorithm>

#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/storage/PackedCells.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/server/matches/Matches.h"

namespace game::online::systems {

namespace {

// Selects from `servers`, so no ticket is inserted if this server has no row there.
constexpr const char* Add =
    "INSERT INTO tickets (id, account, server, since, wishes) SELECT $1, $2, id, $4, $5 FROM servers WHERE id = $3";
constexpr const char* Remove = "DELETE FROM tickets WHERE id = $1";
// The condition on the empty match lets a ticket be taken only once. If two servers choose the
// same ticket, the later update changes no row.
constexpr const char* Take = "UPDATE tickets SET match = $2 WHERE id = $1 AND match = ''";
/// Reads the tickets: first the oldest one of each network, then the second one of each, and so on. So a single network
/// can't keep all others waiting.
constexpr const char* All =
    "SELECT tickets.id, match, account, since, wishes, coalesce(display_name, username, '') "
    "FROM tickets JOIN accounts ON accounts.id = account "
    "ORDER BY row_number() OVER (PARTITION BY network ORDER BY since, tickets.id), since, tickets.id LIMIT 1000";

constexpr int64_t SearchInterval = 1'000;
constexpr int32_t FewestPlayers = 2;
constexpr int32_t MostPlayers = 6;
constexpr size_t LongestQuery = 1'000;
constexpr size_t MostProperties = 32;
constexpr int64_t MostTicketsOfUser = 10;

// The lower limit of two matters to the search: a group starts with one member, so a size of 1
// would be complete at once, without a partner. A ticket for 3 to 2 players is refused, one for 2
// to 6 is accepted.
bool isSound(const AddTicket& ticket) {
  const auto isShort = [](const auto& property) { return property.first.size() + property.second.size() < 200; };
  return ticket.Query.size() <= LongestQuery && ticket.MinCount >= FewestPlayers &&
         ticket.MinCount <= ticket.MaxCount && ticket.MaxCount <= MostPlayers &&
         ticket.Properties.size() <= MostProperties && std::ranges::all_of(ticket.Properties, isShort);
}

// Runs on another thread, so it works only with its arguments and touches no member of Matchmaker.
// The indices follow the columns of `All`; column 1, the match, is left out because tickets that
// have one were removed before.
Matching findGroups(const Rows& rows, int64_t now, const std::string& next) {
  std::vector<Ticket> tickets;
  for (const auto& row : rows) {
    auto wishes = Unpacked<AddTicket>(row[4]);
    // The conditions have to be read before `wishes` is moved into the ticket. A query that can't
    // be read counts as one without conditions, though add() lets none through.
    auto terms = ReadWishes(wishes.Query).value_or(std::vector<Wish>());
    tickets.push_back({std::get<std::string>(row[0]), std::get<std::string>(row[2]), std::get<int64_t>(row[3]),
                       std::move(wishes), std::move(terms), std::get<std::string>(row[5])});
  }
  return TakeGroups(tickets, now, next);
}

}  // namespace

void Matchmaker::Answer(Caller& caller, const AddTicket& request, Reply<std::string> reply) {
  // A user with the largest allowed number of matches couldn't take a seat.
  office.Storage.Read(CountSeatsStatement(caller.UserId), [=, this, connection = caller.Connection](const Rows& rows) {
    // The caller is looked up anew, because he may have disconnected before the storage answered.
    // Then there is nobody to reply to, and no ticket is made.
    const auto* asker = office.Callers.Find(connection);
    if (!asker) return;
    const bool isFree = std::get<int64_t>(rows.at(0)[0]) < ServerConsts::maxUserRooms;
    if (isFree) {
      add(*asker, request, reply);
    } else {
      reply.Refuse(1, "Too many games");
    }
  });
}

void Matchmaker::add(const Caller& caller, const AddTicket& request, const Reply<std::string>& reply) {
  if (!ReadWishes(request.Query) || !isSound(request)) return reply.Refuse(1, "Nobody can be found so");
  // Counts by user and not by connection, so that several connections of one user to this server
  // share the limit. With ten tickets waiting, the eleventh is refused.
  const auto isOwn = [&](const auto& owner) {
    const auto* other = office.Callers.Find(owner.second);
    return other && other->UserId == caller.UserId;
  };
  if (std::ranges::count_if(owners, isOwn) >= MostTicketsOfUser) return reply.Refuse(1, "Too many tickets");
  const auto id = NewId(office.Surroundings.RandomBytes(16));
  // Entered before the write has ended, so that the ticket counts towards the limit at once and
  // Disconnected() finds it. A failed write takes the entry back.
  owners[id] = caller.Connection;
  // The time is that of Now() and not of SteadyNow(), because findGroups() later compares it with
  // Now(), possibly on another server.
  const Statement add = {Add, {id, caller.UserId, office.Peers.Id(), office.Surroundings.Now(), Packed(request)}, true};
  office.Storage.Write({add}, [=, this](WriteResult result) {
    if (result == WriteResult::Written) return reply(id);
    owners.erase(id);
    reply.Refuse(Unavailable());
  });
}

void Matchmaker::Answer(Caller& caller, const RemoveTicket& request, Reply<Nothing> reply) {
  const auto owner = owners.find(request.Id);
  // The ticket of another connection is refused just like an unknown one, even if both connections
  // belong to the same user.
  if (owner == owners.end() || owner->second != caller.Connection) return reply.Refuse(1, "No such ticket");
  remove(request.Id);
  reply();
}

void Matchmaker::Disconnected(const Caller& caller) {
  // The ids are collected first, because remove() erases from `owners` and would invalidate the
  // iterator of the loop.
  std::vector<std::string> gone;
  for (const auto& [ticket, connection] : owners) {
    if (connection == caller.Connection) gone.push_back(ticket);
  }
  for (const auto& ticket : gone) remove(ticket);
}

void Matchmaker::remove(const std::string& ticket) {
  owners.erase(ticket);
  office.Storage.Write({{Remove, {ticket}}});
}

void Matchmaker::Serve() {
  const auto now = office.Surroundings.SteadyNow();
  // The interval alone isn't enough: a search may last longer than a second, and a second one
  // beside it would work on the same tickets.
  if (owners.empty() || now < nextSearch || !lastSearch.expired()) return;
  nextSearch = now + SearchInterval;
  const auto found = std::make_shared<Matching>();
  // Only the callbacks below own the result. When the last of them is gone, the weak pointer
  // expires and the next search may start.
  lastSearch = found;
  office.Storage.Read({All, {}}, [=, this](Rows& rows) {
    // Tickets with a match have to go before the search, or they would be grouped again. Telling
    // their owners happens on the way.
    std::erase_if(rows, [this](const Row& ticket) { return tellIfFound(ticket); });
    // The search can take long, so it runs on another thread.
    office.Surroundings.Compute(
        [found, waiting = std::move(rows), date = office.Surroundings.Now(), next = nextTicket] {
          *found = findGroups(waiting, date, next);
          return true;
        },
        [=, this](bool) {
          // The thread got a copy of `nextTicket`; the member itself changes only here, when the
          // computation has ended.
          nextTicket = found->Next;
          for (const auto& group : found->Groups) createMatch(group);
        });
  });
}

bool Matchmaker::tellIfFound(const Row& ticket) {
  const auto& match = std::get<std::string>(ticket[1]);
  if (match.empty()) return false;
  const auto& id = std::get<std::string>(ticket[0]);
  // A ticket of another server is left in the table, since only the server that knows its
  // connection can tell the user. It still counts as found here.
  if (const auto owner = owners.find(id); owner != owners.end()) {
    office.Callers.Send(owner->second, MatchmakerFound{match, id});
    remove(id);
  }
  return true;
}

void Matchmaker::createMatch(const std::vector<Ticket>& group) {
  RoomState state;
  state.creationType = RoomCreationType::Automatchmaking;
  // All members of the group want the same type of match.
  const auto type = group[0].What.Properties.find(std::string(ServerConsts::ROOM_TYPE));
  const bool isRanked = type != group[0].What.Properties.end() && type->second == "2";
  // TakeGroups() keeps the order of the list within a group, so the match bears the name of the
  // user whose ticket came first there.
  state.label.name = group[0].Name;
  state.label.roomType = isRanked ? MatchType_core::Ranked : MatchType_core::Normal;
  state.label.maxPlayers = static_cast<int32_t>(group.size());
  // All players are online, so this is a live game.
  state.label.timeLimit = TimeLimit::FiveMinutes;
  for (const auto& ticket : group) {
    state.expectedActors[ticket.UserId] = {ticket.UserId, ExpectedActorState::Expected, ticket.What.Properties};
  }
  const auto match = Matches::New(office.Surroundings, std::move(state));
  auto write = CreateStatements(match, "");
  // The marks belong to the same write as the match. If three tickets are grouped and another
  // server has already taken the second one, neither the match nor the other two marks are kept.
  for (const auto& ticket : group) write.push_back({Take, {ticket.Id, match.Id}, true});
  office.Storage.Write(std::move(write), [this](WriteResult result) {
    if (result == WriteResult::Written) nextSearch = 0;  // The next search tells the players.
  });
}

}  // namespace game::online::systems
