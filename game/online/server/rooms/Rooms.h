#pragma once

#include <deque>
#include <set>

#include "game/online/server/Office.h"

namespace game::online {

/// All rooms. A change is decided at once, written, and then told to the members: nobody hears of a step that could be
/// lost.
class Rooms {
public:
  explicit Rooms(Office office);

  void Answer(Caller& caller, const EnterRooms& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const JoinLobby& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const JoinRoom& request, Reply<InRoom> reply);
  void Answer(Caller& caller, const LeaveRoom& request, Reply<std::string> reply);
  void Answer(Caller& caller, const ChangeRoom& request, Reply<int64_t> reply);

  /// His seat waits for him.
  void Disconnected(const Caller& caller);
  /// What time has brought. Whether there was anything.
  bool Serve();

private:
  struct LiveRoom {
    /// With all that was decided, also what isn't written yet.
    RoomState State;
    /// Who hears of what was written, by his number.
    std::map<int32_t, ConnectionId> Present;
    /// What led to the steps that aren't written yet. Where writing fails, it is decided anew.
    std::deque<std::function<void()>> Asked;
    /// What waits until the room is read.
    std::vector<std::function<void(LiveRoom*)>> Waiting;
    bool Loading = false;
    /// Differs each time that the room is read: what was decided before is void.
    int64_t Reading = 0;
    int64_t LastPresence = 0;
  };

  using Written = std::function<void(LiveRoom& room, const RoomStep& step)>;

  /// Calls the handler with the room, at once or when it is read; with null where there is none.
  void with(const std::string& name, std::function<void(LiveRoom*)> handler);
  void load(const std::string& name);
  void ready(const std::string& name);
  /// Makes the step and writes it; then it is told. Where that fails, `again` is called with the room as it is.
  void decide(LiveRoom& room, RoomStep step, std::function<void()> again, Written written);
  void join(ConnectionId connection, const JoinRoom& request, const Reply<InRoom>& reply);
  /// His from the decision on. Other connections of the same user lose their seat in the room.
  void takeSeat(Caller& caller, const std::string& room, int32_t actor);
  void enter(LiveRoom& room, int32_t actor, ConnectionId connection);
  void leave(ConnectionId connection, const std::string& room, int32_t actor, bool inactive,
             std::function<void()> left);

  /// Whoever let the time for his move run out won't come back.
  void removeLate(const std::string& name);

  void addWebCalls();
  void removePlayer(ConnectionId connection, const Dictionary& request, const Reply<Dictionary>& reply);
  /// What has changed in the list since it was sent last.
  LobbyUpdate refreshList();

  Office office;
  std::map<std::string, LiveRoom, std::less<>> rooms;
  int64_t lastReading = 0;

  std::map<std::string, LobbyRoom> list;
  std::set<std::string> changed;
  int64_t nextUpdate = 0;
  int64_t nextLimits = 0;
};

}  // namespace game::online
