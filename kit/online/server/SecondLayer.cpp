/*
 * Assembles the server's second layer: it makes the tables, builds the parts on one shared
 * MatchOffice, and registers which part answers which request. Afterwards it passes lost
 * connections and regular serving on to the parts that need them.
 */
#include "kit/online/server/SecondLayer.h"

#include "kit/online/server/MatchTables.h"
#include "kit/online/server/developers/MatchDevelopers.h"
#include "kit/online/server/notifications/MatchNotifications.h"

namespace game::online::systems {

namespace {

/// Makes the database tables of this layer, before its other parts use them.
Office withTables(Office office) {
  // Runs within the initializer of `office`, thus before the constructors of the parts, which may
  // already need the tables.
  office.Storage.Make(MatchTables);
  return office;
}

}  // namespace

// `this->office` is the shared MatchOffice with the collections. Plain `office` in the body is the
// parameter.
SecondLayer::SecondLayer(Office office)
    : office{withTables(office), collections},
      ownAccount(this->office),
      people(this->office),
      matches(this->office),
      ranking(this->office),
      matchmaker(this->office) {
  AddMatchNotifications(office);
  AddMatchDevelopers(office);
  AddRequest<ListObjects>(office, *this);
  AddRequest<ChangeUsername>(office, ownAccount);
  AddRequest<GetPeople>(office, people);
  AddRequest<GetRelations>(office, people);
  AddRequest<JoinMatch>(office, matches);
  AddRequest<LeaveMatch>(office, matches);
  AddRequest<ChangeMatch>(office, matches);
  AddRequest<GetRanking>(office, ranking);
  AddRequest<GetRankingAround>(office, ranking);
  AddRequest<AddTicket>(office, matchmaker);
  AddRequest<RemoveTicket>(office, matchmaker);
}

void SecondLayer::Answer(Caller& caller, const ListObjects& request, Reply<std::vector<StoredObject>> reply) {
  const auto function = collections.find(request.Collection);
  // An unknown collection gives an empty list, not an error.
  if (function == collections.end()) return reply({});
  function->second(caller, request, reply);
}

void SecondLayer::Disconnected(const Caller& caller) {
  matches.Disconnected(caller);
  matchmaker.Disconnected(caller);
}

bool SecondLayer::Serve() {
  matchmaker.Serve();
  // The result tells about the matches alone; the matchmaker's work does not count in it.
  return matches.Serve();
}

}  // namespace game::online::systems
