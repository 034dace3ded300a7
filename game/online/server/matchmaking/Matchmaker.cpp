#include "game/online/server/matchmaking/Matchmaker.h"

#include <algorithm>

#include "game/online/records/ServerConsts.h"
#include "game/online/server/accounts/Accounts.h"

namespace game::online {

namespace {

constexpr int64_t SearchInterval = 1'000;
constexpr int32_t FewestPlayers = 2;
constexpr int32_t MostPlayers = 6;
constexpr size_t LongestQuery = 1'000;
constexpr size_t MostProperties = 32;
constexpr int64_t MostTicketsOfConnection = 10;

bool isSound(const AddTicket& ticket) {
  const auto isShort = [](const auto& property) { return property.first.size() + property.second.size() < 200; };
  return ticket.Query.size() <= LongestQuery && ticket.MinCount >= FewestPlayers &&
         ticket.MinCount <= ticket.MaxCount && ticket.MaxCount <= MostPlayers &&
         ticket.Properties.size() <= MostProperties && std::ranges::all_of(ticket.Properties, isShort);
}

}  // namespace

void Matchmaker::Answer(Caller& caller, const AddTicket& request, Reply<std::string> reply) {
  // Whoever has no place left couldn't sit down.
  office.Storage.Read(systems::CountSeatsStatement(caller.UserId),
                      [=, this, connection = caller.Connection](const Rows& rows) {
                        const auto* asker = office.Callers.Find(connection);
                        if (!asker) return;
                        const bool isFree = std::get<int64_t>(rows.at(0)[0]) < systems::ServerConsts::maxUserRooms;
                        isFree ? add(*asker, request, reply) : reply.Refuse(1, "Too many games");
                      });
}

void Matchmaker::add(const Caller& caller, const AddTicket& request, const Reply<std::string>& reply) {
  auto wishes = ReadWishes(request.Query);
  if (!wishes || !isSound(request)) return reply.Refuse(1, "Nobody can be found so");
  const auto open = std::ranges::count(owners, caller.Connection, &decltype(owners)::value_type::second);
  if (open >= MostTicketsOfConnection) return reply.Refuse(1, "Too many tickets");
  const auto id = NewId(office.Surroundings.RandomBytes(16));
  tickets.push_back({id, caller.UserId, office.Surroundings.Now(), request, std::move(*wishes)});
  owners[id] = caller.Connection;
  reply(id);
}

void Matchmaker::Answer(Caller& caller, const RemoveTicket& request, Reply<Nothing> reply) {
  const auto owner = owners.find(request.Id);
  if (owner == owners.end() || owner->second != caller.Connection) return reply.Refuse(1, "No such ticket");
  std::erase_if(tickets, [&request](const Ticket& ticket) { return ticket.Id == request.Id; });
  owners.erase(owner);
  reply();
}

void Matchmaker::Disconnected(const Caller& caller) {
  std::erase_if(tickets, [&](const Ticket& ticket) { return owners.at(ticket.Id) == caller.Connection; });
  std::erase_if(owners, [&caller](const auto& owner) { return owner.second == caller.Connection; });
}

bool Matchmaker::Serve() {
  const auto now = office.Surroundings.Now();
  if (tickets.empty() || now < nextSearch) return false;
  nextSearch = now + SearchInterval;
  const auto groups = TakeGroups(tickets, now);
  for (const auto& group : groups) open(group);
  return !groups.empty();
}

void Matchmaker::open(const std::vector<Ticket>& group) {
  systems::RoomState state;
  state.creationType = systems::RoomCreationType::Automatchmaking;
  // They all want the same.
  const auto type = group[0].What.Properties.find(std::string(systems::ServerConsts::ROOM_TYPE));
  const bool isRanked = type != group[0].What.Properties.end() && type->second == "2";
  state.label.roomType = isRanked ? systems::MatchType_core::Ranked : systems::MatchType_core::Normal;
  state.label.maxPlayers = static_cast<int32_t>(group.size());
  // They are all there: nobody has to wait for days.
  state.label.timeLimit = systems::TimeLimit::FiveMinutes;
  std::map<std::string, ConnectionId> found;
  for (const auto& ticket : group) {
    state.expectedActors[ticket.UserId] = {ticket.UserId, systems::ExpectedActorState::Expected,
                                           ticket.What.Properties};
    found.insert(owners.extract(ticket.Id));
    const auto* caller = office.Callers.Find(found.at(ticket.Id));
    if (caller && state.label.name.empty()) state.label.name = caller->DisplayName;
  }
  matches.Create(std::move(state), "", Reply<std::string>([=, this](const std::string* match, const Error&) {
                   for (const auto& ticket : group) {
                     const auto connection = found.at(ticket.Id);
                     if (!office.Callers.Find(connection)) continue;
                     if (match) {
                       office.Callers.Send(connection, MatchmakerFound{*match, ticket.Id});
                       continue;
                     }
                     // The database failed: they look on.
                     tickets.push_back(ticket);
                     owners[ticket.Id] = connection;
                   }
                 }));
}

}  // namespace game::online
