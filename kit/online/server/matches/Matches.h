#pragma once

#include "game/online/server/rooms/LiveRooms.h"
#include "kit/online/server/MatchOffice.h"
#include "kit/online/server/matches/MatchRules.h"
#include "kit/online/server/matches/MatchTable.h"
#include "kit/online/server/ranking/Ratings.h"

namespace game::online::systems {

/// The matches (rooms of the second layer of online play) on a server. MatchRules.cpp has the table of who may do what
/// in them.
class Matches : LiveRooms<Match, MatchStep, std::string> {
public:
  explicit Matches(const MatchOffice& office);

  void Answer(Caller& caller, const JoinMatch& request, Reply<Match> reply);
  void Answer(Caller& caller, const LeaveMatch& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ChangeMatch& request, Reply<Nothing> reply);

  /// Makes a match without members. The new match isn't stored yet.
  static Match New(Surroundings& surroundings, RoomState state);

  using LiveRooms::Hear;
  using LiveRooms::RemovePresence;
  void Disconnected(const Caller& caller);
  /// Makes the changes for which no user asks, for example when a time limit has ended. Looks for such changes only
  /// once in a second, and returns whether this call has looked for them.
  bool Serve();

private:
  Statement loadStatement(const std::string& id) const override { return LoadMatchStatement(id); }
  Match read(const Rows& rows) const override { return LoadMatch(rows); }
  Statement putAside(const std::string& id) const override { return PutAsideStatement(id); }
  std::vector<Statement> stepStatements(const Match& match, const MatchStep& step,
                                        const Presence& /*author*/) const override {
    return StepStatements(match, step);
  }
  bool isStillNeeded(const Match& match) const override { return IsStillNeeded(match); }
  bool receives(const std::string& /*userId*/, const MatchStep& /*step*/) const override { return true; }
  std::string& roomOf(Caller& caller) override { return matchOfConnection[caller.Connection]; }
  /// Writes that the user has left the match. Ignores `inactive`, because the user always keeps his seat.
  void writeDeparture(const Presence& who, const std::string& id, bool inactive, const Reply<Nothing>& left) override;

  void addProcedures();
  /// Stores a new match. The answer is its id.
  void create(const Caller& caller, RoomState state, const std::string& password, const Reply<std::string>& reply);
  void addCollections(Collections& collections);
  void createByUser(Caller& caller, const std::string& payload, const Reply<std::string>& reply);

  void enter(ConnectionId connection, const std::string& id, const Reply<Match>& reply);
  /// Makes the change for which a member asks. If the change ends a ranked game for a player, his new rating is
  /// computed first, and this function is called again with `ratings`.
  void change(ConnectionId connection, const ChangeMatch& request, const Reply<Nothing>& reply,
              const Ratings& ratings = {});
  void invite(const Caller& sender, const Match& match, const std::string& userId);
  void reject(const std::string& userId, const std::string& id, const Reply<std::string>& reply);
  void count(const Match& match, const std::string& statistics, const Reply<Nothing>& reply);

  /// A function that returns changes of a match for which no user has asked; nullopt if there is nothing to do. An
  /// empty list still makes a step, which deletes an abandoned match.
  using Event = std::function<std::optional<std::vector<MatchChange>>(const Match& match, int64_t now)>;
  /// Makes the changes that the event returns. Ratings are treated as in change().
  void applyEvent(const std::string& id, const Event& event, const Ratings& ratings = {});
  void applyDueChanges(const std::string& id);
  /// Takes the seats of users who have been away for too long or have no account any more. Matches without seats are
  /// deleted.
  void freeDesertedSeats(int64_t now);

  /// The id of the match that each connection has entered.
  std::map<ConnectionId, std::string> matchOfConnection;
  int64_t nextDue = 0;
  int64_t nextTidying = 0;
};

}  // namespace game::online::systems
