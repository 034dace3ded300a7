#pragma once

#include "game/online/server/Office.h"
#include "kit/online/server/matchmaking/Wishes.h"

namespace game::online::systems {

/// Brings those together who look for others, at whatever servers they are. Whoever goes looks no longer.
class Matchmaker {
public:
  explicit Matchmaker(Office office) : office(office) {}

  void Answer(Caller& caller, const AddTicket& request, Reply<std::string> reply);
  void Answer(Caller& caller, const RemoveTicket& request, Reply<Nothing> reply);

  void Disconnected(const Caller& caller);
  /// Searches every now and then, as long as anybody here looks for others.
  void Serve();

private:
  void add(const Caller& caller, const AddTicket& request, const Reply<std::string>& reply);
  void search(const Rows& rows);
  /// Unless another server has found something else for one of them.
  void open(const std::vector<Ticket>& group);
  void remove(const std::string& ticket);

  Office office;
  /// Whose tickets are from here.
  std::map<std::string, ConnectionId> owners;
  int64_t nextSearch = 0;
};

}  // namespace game::online::systems
