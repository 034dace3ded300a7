#pragma once

#include "game/online/server/Office.h"
#include "kit/online/server/matchmaking/Wishes.h"

namespace game::online::systems {

/// Finds groups of users who want to play with each other, also across servers. Each user has a ticket while he waits;
/// the ticket is deleted when he disconnects.
class Matchmaker {
public:
  explicit Matchmaker(Office office) : office(office) {}

  void Answer(Caller& caller, const AddTicket& request, Reply<std::string> reply);
  void Answer(Caller& caller, const RemoveTicket& request, Reply<Nothing> reply);

  void Disconnected(const Caller& caller);
  /// Looks for groups once in a second, as long as a user of this server waits.
  void Serve();

private:
  void add(const Caller& caller, const AddTicket& request, const Reply<std::string>& reply);
  /// Returns whether a match was found for this ticket. If its user is connected to this server, he is told.
  bool tellIfFound(const Row& ticket);
  /// Makes a match for a group. Nothing happens if another server has found a match for a member of the group
  /// meanwhile.
  void createMatch(const std::vector<Ticket>& group);
  void remove(const std::string& ticket);

  Office office;
  /// The connections of the users who wait at this server, by the id of their ticket.
  std::map<std::string, ConnectionId> owners;
  int64_t nextSearch = 0;
  /// What the last search has found. Expires when that search has ended.
  std::weak_ptr<Matching> lastSearch;
  /// The id of the ticket with which the next search has to begin; empty for the oldest one.
  std::string nextTicket;
};

}  // namespace game::online::systems
