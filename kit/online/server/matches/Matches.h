#pragma once

#include "game/online/server/rooms/LiveRooms.h"
#include "kit/online/server/MatchOffice.h"
#include "kit/online/server/matches/MatchTable.h"
#include "kit/online/server/ranking/Ratings.h"

namespace game::online::systems {

/// The rooms of the second layer. MatchRules.cpp is the table of who may do what in them.
class Matches : LiveRooms<Match, MatchStep, std::string> {
public:
  explicit Matches(const MatchOffice& office);

  void Answer(Caller& caller, const JoinMatch& request, Reply<Match> reply);
  void Answer(Caller& caller, const LeaveMatch& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ChangeMatch& request, Reply<Nothing> reply);

  /// A new room, which nobody has entered yet.
  static Match New(Surroundings& surroundings, RoomState state);

  using LiveRooms::Hear;
  void Disconnected(const Caller& caller);
  /// Somebody was in this room whose server has died.
  void Leave(const std::string& subject, const Presence& who);
  /// What time has brought. Whether there was anything.
  bool Serve();

private:
  Statement loadStatement(const std::string& id) const override { return LoadMatchStatement(id); }
  Match read(const Rows& rows) const override { return LoadMatch(rows); }
  Statement putAside(const std::string& id) const override { return PutAsideStatement(id); }
  std::vector<Statement> stepStatements(const Match& match, const MatchStep& step,
                                        const Presence& /*author*/) const override {
    return StepStatements(match, step);
  }
  bool hasSeats(const Match& match) const override;
  bool hears(const std::string& /*userId*/, const MatchStep& /*step*/) const override { return true; }
  std::string& roomOf(Caller& caller) override { return places[caller.Connection]; }

  void addProcedures();
  /// The answer is its id.
  void create(const Caller& caller, RoomState state, const std::string& password, const Reply<std::string>& reply);
  void addCollections(Collections& collections);
  void createByUser(Caller& caller, const std::string& payload, const Reply<std::string>& reply);

  void enter(ConnectionId connection, const std::string& id, const Reply<Match>& reply);
  void leave(const Presence& who, const std::string& id, std::function<void()> left);
  /// Ratings are worked out where they are missing.
  void change(ConnectionId connection, const ChangeMatch& request, const Reply<Nothing>& reply,
              const Ratings& ratings = {});
  void invite(const Caller& sender, const Match& match, const std::string& userId);
  void reject(const std::string& userId, const std::string& id, const Reply<std::string>& reply);
  void count(const Match& match, const std::string& statistics, const Reply<Nothing>& reply);

  /// What a room becomes without anybody's asking; none where nothing happens.
  using Event = std::function<std::optional<std::vector<MatchChange>>(const Match& match, int64_t now)>;
  /// Ratings are worked out where they are missing.
  void happen(const std::string& id, const Event& event, const Ratings& ratings = {});
  void bringDue(const std::string& id);
  /// A room without any seat goes.
  void freeDesertedSeats(int64_t now);

  /// In which room each connection is.
  std::map<ConnectionId, std::string> places;
  int64_t nextDue = 0;
  int64_t nextTidying = 0;
};

}  // namespace game::online::systems
