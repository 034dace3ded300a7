#pragma once

#include "game/online/roomgame/Referee.h"
#include "game/online/server/ServerPart.h"
#include "game/online/server/rooms/LiveRooms.h"
#include "game/online/server/rooms/ServedTime.h"

namespace game::online {

/// What the server keeps in memory of a room's game.
struct HeldGame {
  /// Null until a move has to be judged.
  std::shared_ptr<game::Referee> Referee;
  /// The date of the last move.
  int64_t LastMove = 0;
  /// When this move was made or the last idle master was replaced, by the steady clock.
  int64_t IdleSince = 0;
  /// The number of the member who has last replaced an idle master since the last move; 0 if there is none.
  int32_t Substitute = 0;

  /// Drops the referee, who may know moves that weren't written. How long the master has been idle doesn't change:
  /// members can make the server load the room again at any time.
  void Reload() { Referee.reset(); }
};

struct PendingRuling;

/// Creates rooms, lets users join and leave them, and carries out what members ask for. Before a move is written, the
/// room's Referee checks it on another thread.
class Rooms : public ServerPart, LiveRooms<RoomState, RoomStep, int32_t, HeldGame> {
public:
  explicit Rooms(Office office);

  void Answer(Caller& caller, const EnterRooms& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const JoinRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const LeaveRoom& request, Reply<std::string> reply);
  void Answer(Caller& caller, const ChangeRoom& request, Reply<RoomChanged> reply);

  void Hear(const News& news) override { LiveRooms::Hear(news); }
  /// The user leaves the room but keeps the seat.
  void Disconnected(const Caller& caller) override;
  void Leave(const std::string& subject, const Presence& who) override { LiveRooms::Leave(subject, who); }
  /// Takes the user's seat away for good. In a running game, an AI player gets it. Does nothing for a user who is in
  /// the room, unless `evenIfThere` is true.
  void FreeSeat(const std::string& room, const std::string& userId, bool evenIfThere);
  /// Removes all players from a room, which deletes it. The statement `done` is written with it.
  void Remove(const std::string& room, const Statement& done);
  /// Takes away the seats that a guest has in the host's rooms, except where the game has started.
  void SendAway(const std::string& host, const std::string& guest);
  bool Serve() override;

private:
  Statement loadStatement(const std::string& name) const override;
  RoomState read(const Rows& rows) const override;
  Statement putAside(const std::string& name) const override;
  std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step,
                                        const Presence& author) const override;
  bool isStillNeeded(const RoomState& room) const override;
  bool receives(const int32_t& actor, const RoomStep& step) const override { return actor != step.Author; }
  bool hasSeat(const RoomState& room, const int32_t& actor) const override {
    return room.FindActor(actor) && !room.IsRemoved(actor);
  }
  std::string& roomOf(Caller& caller) override { return caller.Room; }
  void writeDeparture(const Presence& who, const std::string& name, bool inactive, const Reply<Nothing>& left) override;

  /// A member's request to change the room, until it is answered.
  struct PendingChange {
    std::string Room;
    int32_t Actor;
    Presence Who;
    std::shared_ptr<const RoomRequest> Request;
    online::Reply<RoomChanged> Reply;
  };
  void change(LiveRoom* room, const PendingChange& pending);

  using RefusalHandler = std::function<void(const std::string& why)>;
  /// Lets the room's referee judge the step, where that is needed, and writes it with what follows from it. Calls
  /// `onRefused` if there is nothing to write.
  void judgeAndWrite(
      LiveRoom& room, RoomStep step, StepContext context, const RefusalHandler& onRefused = [](const std::string&) {});
  /// Computes the ruling on another thread, and then calls the handler.
  void computeRuling(const std::shared_ptr<PendingRuling>& pending, std::function<void()> onComputed);
  /// Writes the step with the changes that the referee has added, or refuses it.
  void applyRuling(LiveRoom& room, PendingRuling& pending, const StepContext& context, const RefusalHandler& onRefused);
  /// Writes a step that needs no ruling or has passed it, together with the notifications for players who are away.
  void writeWithNotifications(LiveRoom& room, RoomStep step, StepContext context);

  /// AI players think on the device of the room's master. If he doesn't send their moves in time, makes another member
  /// the master.
  void replaceIdleMasters();
  /// Lets AI players take over the seats of players who have been removed from a running game. Repeated until it is
  /// written: the game waits for these seats.
  void replaceRemoved(const std::string& name);
  void writeReplacement(const std::string& name, const Reply<Nothing>& replaced);

  void create(ConnectionId connection, const CreateRoom& request, const Reply<InRoom>& reply);
  /// The checks that a user who joins a room has already passed. A user who has a seat there needs none of them.
  struct Admission {
    bool MayTakeSeat = false;
    /// Whether the user may enter: not blocked by the host, and either invited or with the right password, if the room
    /// has one.
    bool IsWelcome = false;
  };
  void join(ConnectionId connection, const JoinRoom& request, const Reply<InRoom>& reply, Admission admission);
  void checkWelcome(const Caller& caller, const JoinRoom& request, const Reply<InRoom>& reply, const RoomState& room);
  /// Takes the user into the room, after the join was written. The user's other connections are no longer in it.
  /// `attempt` is the value of Caller::Entering that belongs to this join.
  using JoinAttempt = std::shared_ptr<const std::string>;
  void enter(LiveRoom& room, int32_t actor, ConnectionId connection, const JoinAttempt& attempt);

  /// Removes the players whose time for a move has run out.
  void removeLate(const std::string& name);

  void addWebCalls();
  /// Takes a guest's seat away. Refused if the other user isn't the room's host, or if the game has started.
  void removeGuest(const std::string& room, const std::string& host, const std::string& guest,
                   const Reply<Dictionary>& reply);

  ServedTime time;
  int64_t nextUpdate = 0;
  int64_t nextWarnings = 0;
  /// The name of the room at which the last search for late players has ended. The next search goes on from there.
  std::string lastLate;
  /// The same for the search for players who have to be warned.
  std::string lastHurried;
};

}  // namespace game::online
