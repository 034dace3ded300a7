#pragma once

#include "game/online/roomgame/Referee.h"
#include "game/online/server/ServerPart.h"
#include "game/online/server/rooms/LiveRooms.h"
#include "game/online/server/rooms/ServedTime.h"

namespace game::online {

/// What the server keeps in memory of a room's game.
struct HeldGame {
  /// Checks moves against the rules. Null until a move has to be judged.
  std::shared_ptr<game::Referee> Referee;
  /// When the last move was made, in milliseconds since 1970.
  int64_t LastMove = 0;
  /// Since when the room's master has been idle, in milliseconds of the steady clock: since the last move, or since
  /// another member has become the master.
  int64_t IdleSince = 0;
  /// The number of the last member who has become the master because the one before was idle; 0 if there was none since
  /// the last move.
  int32_t Substitute = 0;

  /// Drops the referee, whose game may contain moves that weren't written. The other fields stay: members can make the
  /// server load the room at any time, and an idle master mustn't gain time by that.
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
  void RemovePresence(const std::string& subject, const Presence& who) override {
    LiveRooms::RemovePresence(subject, who);
  }
  /// Takes the user's seat away for good. In a running game, an AI player gets it. Does nothing for a user who is in
  /// the room, unless `evenIfThere` is true.
  void FreeSeat(const std::string& room, const std::string& userId, bool evenIfThere);
  /// Removes all players from a room, which deletes it. The statement `done` is written with it.
  void Remove(const std::string& room, const Statement& done);
  /// Removes the guest from all rooms of the host whose games haven't started.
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
  /// Writes the step with all that follows from it. If needed, the room's referee judges it before. Calls `onRefused`
  /// instead if the step is refused or would change nothing.
  void judgeAndWrite(
      LiveRoom& room, RoomStep step, StepContext context, const RefusalHandler& onRefused = [](const std::string&) {});
  /// Lets the referee judge on another thread, and then calls the handler on the server's thread.
  void computeRuling(const std::shared_ptr<PendingRuling>& pending, std::function<void()> onComputed);
  /// Writes the step with the changes that the referee has added, or calls `onRefused`.
  void applyRuling(LiveRoom& room, PendingRuling& pending, const StepContext& context, const RefusalHandler& onRefused);
  /// Writes a step that the referee has accepted or needn't judge. Adds the notifications for players who are away.
  void writeWithNotifications(LiveRoom& room, RoomStep step, StepContext context);

  /// AI players think on the device of the room's master. If he doesn't send their moves in time, makes another member
  /// the master.
  void replaceIdleMasters();
  /// Lets AI players take the seats of players who have been removed from a running game. If that can't be written, it
  /// is repeated later, because the game may wait for these seats.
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
  using JoinAttempt = std::shared_ptr<const std::string>;
  /// Takes the user into the room, after the join was written, and his other connections out of it. Does nothing if he
  /// has left meanwhile: Caller::Entering isn't `attempt` any more then.
  void enter(LiveRoom& room, int32_t actor, ConnectionId connection, const JoinAttempt& attempt);

  /// Removes the players whose time for a move has run out.
  void removeLate(const std::string& name);

  void addWebCalls();
  /// Removes the user `guest` from the room. Refused if `host` isn't the room's host, or if the game has started.
  void removeGuest(const std::string& room, const std::string& host, const std::string& guest,
                   const Reply<Dictionary>& reply);

  ServedTime time;
  int64_t nextUpdate = 0;
  int64_t nextWarnings = 0;
  /// The name of the room at which the last search for late players has ended. The next search goes on from there.
  std::string lastLate;
  /// The name of the room at which the last search for players who have to be warned has ended.
  std::string lastHurried;
};

}  // namespace game::online
