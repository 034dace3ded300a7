#pragma once

#include "game/online/server/ServerPart.h"
#include "game/online/server/rooms/LiveRooms.h"

namespace game::online {

/// All rooms.
class Rooms : public ServerPart, LiveRooms<RoomState, RoomStep, int32_t> {
public:
  explicit Rooms(Office office);

  void Answer(Caller& caller, const EnterRooms& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const JoinLobby& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const JoinRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const LeaveRoom& request, Reply<std::string> reply);
  void Answer(Caller& caller, const ChangeRoom& request, Reply<int64_t> reply);

  void Hear(const News& news) override { LiveRooms::Hear(news); }
  void CatchUp() override { LiveRooms::CatchUp(); }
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
  std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step) const override;
  bool hasSeats(const RoomState& room) const override;
  bool hears(const int32_t& actor, const RoomStep& step) const override { return actor != step.Author; }
  std::string& roomOf(Caller& caller) override { return caller.Room; }

  void decide(LiveRoom& room, RoomStep step, std::function<void()> again, Written written,
              std::vector<Statement> alongside = {});
  void create(ConnectionId connection, const CreateRoom& request, const Reply<InRoom>& reply);
  /// What is known of somebody who comes. Whoever has a seat there may always come back.
  struct Admission {
    bool MayTakeSeat = false;
    /// He knows the password, or is invited.
    bool IsExpected = false;
  };
  void join(ConnectionId connection, const JoinRoom& request, const Reply<InRoom>& reply, Admission admission);
  void checkPassword(const Caller& caller, const JoinRoom& request, const Reply<InRoom>& reply,
                     const std::string& hash);
  /// His from the decision on. Other connections of the same user lose their seat in the room.
  void takeSeat(Caller& caller, const std::string& room, int32_t actor);
  void enter(LiveRoom& room, int32_t actor, ConnectionId connection);
  void leave(const Presence& who, const std::string& room, bool inactive, std::function<void()> left);

  /// What a member asks for, until it is decided.
  struct Changing {
    std::string Room;
    int32_t Actor;
    std::shared_ptr<const RoomRequest> Request;
    online::Reply<int64_t> Reply;
  };
  static std::optional<Error> whyRefused(const LiveRoom* room, const Changing& changing);
  void change(const Changing& changing);

  /// Whoever let the time for his move run out won't come back.
  void removeLate(const std::string& name, int64_t step);

  void addWebCalls();
  void removePlayer(ConnectionId connection, const Dictionary& request, const Reply<Dictionary>& reply);
  /// What has changed in the list since it was sent last.
  LobbyUpdate refreshList(const std::vector<RoomState>& joinable);
  /// Rooms leave the list also while they wait for somebody to come back. These are not told.
  void tellClosed(const std::vector<ConnectionId>& lobby, const std::vector<std::string>& removed);

  std::map<std::string, LobbyRoom> list;
  /// For the list of open games, which is read once for all of them.
  std::weak_ptr<std::vector<Reply<Dictionary>>> askingForOpen;
  int64_t nextUpdate = 0;
  int64_t nextLimits = 0;
};

}  // namespace game::online
