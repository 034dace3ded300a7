#pragma once

#include "game/online/roomgame/Referee.h"
#include "game/online/server/ServerPart.h"
#include "game/online/server/rooms/LiveRooms.h"
#include "game/online/server/rooms/ServedTime.h"

namespace game::online {

/// A room's game, as its server plays it.
struct HeldGame {
  /// Nobody, until something has to be judged.
  std::shared_ptr<game::Referee> Referee;
  /// The date of the last move, and the room's master.
  std::pair<int64_t, int32_t> LastTurn;
  /// Since when both have been the same, by the steady clock.
  int64_t UnchangedSince = 0;
};

/// All rooms. What happens in a game its referee judges on another thread, before anything is written.
class Rooms : public ServerPart, LiveRooms<RoomState, RoomStep, int32_t, HeldGame> {
public:
  explicit Rooms(Office office);

  void Answer(Caller& caller, const EnterRooms& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const JoinRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const LeaveRoom& request, Reply<std::string> reply);
  void Answer(Caller& caller, const ChangeRoom& request, Reply<RoomChanged> reply);

  void Hear(const News& news) override { LiveRooms::Hear(news); }
  /// His seat waits for him.
  void Disconnected(const Caller& caller) override;
  void Leave(const std::string& subject, const Presence& who) override;
  /// He won't come back. In a running game, an AI player takes the seat.
  void FreeSeat(const std::string& room, const std::string& userId, bool evenIfThere);
  /// For everybody. The statement is written with it.
  void Remove(const std::string& room, const Statement& done);
  bool Serve() override;

private:
  Statement loadStatement(const std::string& name) const override;
  RoomState read(const Rows& rows) const override;
  Statement putAside(const std::string& name) const override;
  std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step,
                                        const Presence& author) const override;
  bool hasSeats(const RoomState& room) const override;
  bool hears(const int32_t& actor, const RoomStep& step) const override { return actor != step.Author; }
  bool hasSeat(const RoomState& room, const int32_t& actor) const override {
    return room.FindActor(actor) && !room.IsRemoved(actor);
  }
  std::string& roomOf(Caller& caller) override { return caller.Room; }

  /// What led to a step, and what becomes of it.
  struct Deciding {
    /// Where it isn't written, it is asked for again.
    std::function<void()> Again = [] {};
    Written OnWritten = [](LiveRoom&, const RoomStep&) {};
    std::vector<Statement> Alongside = {};
    std::function<void(const std::string& why)> Refused = [](const std::string&) {};
    /// For what a member asks.
    Presence Author = {};
  };
  void decide(LiveRoom& room, RoomStep step, Deciding deciding);
  /// When everybody agrees.
  void write(LiveRoom& room, RoomStep step, Deciding deciding);
  /// AI players think on the device of the master. If he lets them wait, somebody else does it.
  void replaceIdleMasters();
  /// Some won't come back, and still have a seat.
  void replaceRemoved(const std::string& name);

  void create(ConnectionId connection, const CreateRoom& request, const Reply<InRoom>& reply);
  /// What is known of somebody who comes. Whoever has a seat there may always come back.
  struct Admission {
    bool MayTakeSeat = false;
    /// The host has not blocked the user, who is invited or knows the password, if there is one.
    bool IsWelcome = false;
  };
  void join(ConnectionId connection, const JoinRoom& request, const Reply<InRoom>& reply, Admission admission);
  void checkWelcome(const Caller& caller, const JoinRoom& request, const Reply<InRoom>& reply, const RoomState& room);
  /// It is written that he is there. Other connections of the same user lose their seat in the room.
  using Knock = std::shared_ptr<const std::string>;
  void enter(LiveRoom& room, int32_t actor, ConnectionId connection, const Knock& knock);
  void leave(const Presence& who, const std::string& room, bool inactive, std::function<void()> left);

  /// What a member asks for, until it is decided.
  struct Changing {
    std::string Room;
    int32_t Actor;
    Presence Who;
    std::shared_ptr<const RoomRequest> Request;
    online::Reply<RoomChanged> Reply;
  };
  void change(LiveRoom* room, const Changing& changing);

  /// Whoever let the time for his move run out won't come back.
  void removeLate(const std::string& name);

  void addWebCalls();
  void removePlayer(ConnectionId connection, const Dictionary& request, const Reply<Dictionary>& reply);
  ServedTime time;
  int64_t nextUpdate = 0;
  int64_t nextWarnings = 0;
  /// Where the last looks ended.
  std::string lastLate;
  std::string lastHurried;
};

}  // namespace game::online
