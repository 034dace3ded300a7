#pragma once

#include "game/online/server/matches/Matches.h"
#include "game/online/server/matchmaking/Wishes.h"

namespace game::online {

/// Brings those together who look for others. Whoever goes looks no longer.
class Matchmaker {
public:
  Matchmaker(Office office, systems::Matches& matches) : office(office), matches(matches) {}

  void Answer(Caller& caller, const AddTicket& request, Reply<std::string> reply);
  void Answer(Caller& caller, const RemoveTicket& request, Reply<Nothing> reply);

  void Disconnected(const Caller& caller);
  /// Whether anybody was found.
  bool Serve();

private:
  void add(const Caller& caller, const AddTicket& request, const Reply<std::string>& reply);
  void open(const std::vector<Ticket>& group);

  Office office;
  systems::Matches& matches;
  std::vector<Ticket> tickets;
  std::map<std::string, ConnectionId> owners;
  int64_t nextSearch = 0;
};

}  // namespace game::online
