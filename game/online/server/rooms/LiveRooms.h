#pragma once

#include <algorithm>
#include <deque>
#include <iterator>
#include <utility>

#include "game/online/server/Office.h"
#include "game/online/server/storage/PackedCells.h"

namespace game::online {

/// Rooms that are lists of steps, as far as all kinds of them are alike. A step is decided at once, written, and then
/// told: nobody hears of one that could be lost.
///
/// Several servers may have members of one room. Whoever writes a step first has made it; the others read it, tell it
/// to their members, and decide anew what they had decided meanwhile.
template <typename RoomState, typename RoomStep, typename Member>
class LiveRooms {
public:
  /// Another server has made a step.
  void Hear(const News& news) {
    const auto name = NameIn(news.Subject, kind);
    const auto found = name ? rooms.find(*name) : rooms.end();
    if (found == rooms.end()) return;
    found->second.Announced = news.Number;
    if (!found->second.Loading) catchUp(*name, news.Number);
  }

  /// Others may have made steps of which this server hasn't heard.
  void CatchUp() {
    std::vector<std::string> names;
    for (const auto& [name, room] : rooms) {
      // Whatever waits to be written finds it out.
      if (!room.Loading && room.Asked.empty()) names.push_back(name);
    }
    for (const auto& name : names) load(name);
  }

protected:
  struct LiveRoom;
  using Written = std::function<void(LiveRoom& room, const RoomStep& step)>;

  struct LiveRoom {
    /// With all that was decided, also what isn't written yet.
    RoomState State;
    /// Who hears of what was written.
    std::map<Member, ConnectionId> Present;
    /// What led to the steps that aren't written yet. Where writing fails, it is decided anew.
    std::deque<std::function<void()>> Asked;
    /// What waits until the room is read.
    std::vector<std::function<void(LiveRoom*)>> Waiting;
    bool Loading = false;
    /// Differs each time that the room is read: what was decided before is void.
    int64_t Reading = 0;
    int64_t LastPresence = 0;
    /// The last step that those present have heard, and later ones that are written and wait for their turn.
    int64_t Told = 0;
    std::map<int64_t, std::pair<RoomStep, Written>> Untold;
    /// The last step of another server that was heard of while the room was read.
    int64_t Announced = 0;
  };

  LiveRooms(Office office, std::string kind) : office(office), kind(std::move(kind)) {}
  ~LiveRooms() = default;

  // How a kind of rooms is stored.
  virtual Statement loadStatement(const std::string& name) const = 0;
  virtual RoomState read(const Rows& rows) const = 0;
  virtual std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step) const = 0;

  /// Whether anybody can come back to it.
  virtual bool hasSeats(const RoomState& room) const = 0;
  /// Its author needn't hear of a step that his answer tells him.
  virtual bool hears(const Member& member, const RoomStep& step) const = 0;
  /// The room in which he is.
  virtual std::string& roomOf(Caller& caller) = 0;

  std::string subjectOf(const std::string& name) const { return kind + "/" + name; }
  Presence presenceOf(const Caller& caller) const { return {office.Peers.Id(), caller.Connection, caller.UserId}; }

  /// Calls the handler with the room, at once or when it is read; with null where there is none.
  void with(const std::string& name, std::function<void(LiveRoom*)> handler) {
    if (name.empty()) return handler(nullptr);
    const bool known = rooms.contains(name);
    auto& room = rooms[name];
    if (known && !room.Loading) return handler(&room);
    room.Waiting.push_back(std::move(handler));
    if (!known) load(name);
  }

  void load(const std::string& name) {
    begin(name);
    office.Storage.Read(loadStatement(name), [=, this](const Rows& rows) {
      auto& loaded = rooms.at(name);
      if (!rows.empty()) {
        loaded.State = read(rows);
        if (std::exchange(loaded.Announced, 0) > loaded.State.Step) return load(name);
        loaded.LastPresence = office.Surroundings.Now();
        const auto last = loaded.State.Step;
        ready(name);
        if (const auto room = rooms.find(name); room != rooms.end() && !room->second.Present.empty()) {
          if (room->second.Told < last) catchUp(name, last);
        }
        return;
      }
      const auto waiting = std::move(loaded.Waiting);
      rooms.erase(name);
      for (const auto& handler : waiting) handler(nullptr);
    });
  }

  /// It is known, and whoever wants it waits until it is ready.
  LiveRoom& begin(const std::string& name) {
    auto& room = rooms[name];
    room.Loading = true;
    room.Reading = ++lastReading;
    return room;
  }

  void ready(const std::string& name) {
    auto& room = rooms.at(name);
    room.Loading = false;
    const auto waiting = std::exchange(room.Waiting, {});
    for (const auto& handler : waiting) with(name, handler);
  }

  /// Makes the step and writes it, with what else belongs to it; then it is told. Where that fails, `again` is called
  /// with the room as it is.
  void decide(const std::string& name, LiveRoom& room, RoomStep step, std::function<void()> again, Written written,
              std::vector<Statement> alongside = {}) {
    step.Number = room.State.Step + 1;
    Apply(room.State, step);
    room.Asked.push_back(std::move(again));
    auto write = stepStatements(room.State, step);
    std::ranges::move(alongside, std::back_inserter(write));
    const auto subject = subjectOf(name);
    if (office.Storage.IsShared()) write.push_back(office.Peers.AddNews(subject, step.Number, Pack(step)));
    std::ranges::move(office.Peers.Announce(subject, step.Number), std::back_inserter(write));
    const auto onWritten = [=, this, reading = room.Reading](WriteResult result) {
      const auto found = rooms.find(name);
      if (found == rooms.end() || found->second.Reading != reading) return;
      auto& current = found->second;
      if (result != WriteResult::Written) {
        // Nobody has heard of it.
        for (const auto& ask : std::exchange(current.Asked, {})) {
          current.Waiting.push_back([ask](LiveRoom*) { ask(); });
        }
        return load(name);
      }
      current.Asked.pop_front();
      tell(current, step, written);
      if (current.Asked.empty() && current.Untold.empty() && !hasSeats(current.State)) rooms.erase(name);
    };
    office.Storage.Write(std::move(write), onWritten, {subject, room.Reading});
  }

  /// Calls the handler with the room, or with null where there is none, unless he has come back to it meanwhile, here
  /// or at another server.
  void withoutHim(const std::string& name, const Presence& who, std::function<void(LiveRoom*)> handler,
                  std::function<void()> otherwise) {
    with(name, [=, this](LiveRoom* room) {
      if (!room) return handler(nullptr);
      const auto step = room->State.Step;
      office.Storage.Read(Peers::Find(subjectOf(name), who.UserId), [=, this](const Rows& rows) {
        if (Peers::IsElsewhere(rows, who)) return otherwise();
        const auto found = rooms.find(name);
        const bool isSame = found != rooms.end() && !found->second.Loading && found->second.State.Step == step;
        isSame ? handler(&found->second) : withoutHim(name, who, handler, otherwise);
      });
    });
  }

  /// He hears nothing any more.
  void takeFromPlace(const std::string& name, const Presence& who) {
    const auto room = rooms.find(name);
    if (room == rooms.end() || who.Server != office.Peers.Id()) return;
    std::erase_if(room->second.Present, [&who](const auto& place) { return place.second == who.Connection; });
  }

  /// A member's newest connection is the one that hears.
  void takePlace(LiveRoom& room, const Member& member, ConnectionId connection) {
    auto& place = room.Present[member];
    if (place != 0 && place != connection) office.Callers.Dismiss(place, Goodbye::Reason::ReplacedByNewer);
    place = connection;
  }

  /// Those that nobody enters any more leave the memory.
  void forgetIdleRooms() {
    constexpr int64_t EmptyLife = 60'000;
    const auto now = office.Surroundings.Now();
    for (auto next = rooms.begin(); next != rooms.end();) {
      auto& [name, room] = *next;
      if (!room.Present.empty()) room.LastPresence = now;
      const bool idle = !room.Loading && room.Asked.empty() && now - room.LastPresence > EmptyLife;
      next = idle ? rooms.erase(next) : std::next(next);
    }
  }

  Office office;
  std::map<std::string, LiveRoom, std::less<>> rooms;

private:
  /// In the order of their numbers.
  void tell(LiveRoom& room, const RoomStep& written, Written handler) {
    room.Untold.try_emplace(written.Number, written, std::move(handler));
    while (!room.Untold.empty()) {
      const auto number = room.Untold.begin()->first;
      if (room.Present.empty()) room.Told = std::max(room.Told, number - 1);
      if (number > room.Told + 1) return;
      const auto next = room.Untold.extract(room.Untold.begin());
      if (number <= room.Told) continue;
      const auto& [step, onTold] = next.mapped();
      room.Told = number;
      std::vector<ConnectionId> listeners;
      for (const auto& [member, connection] : room.Present) {
        if (hears(member, step)) listeners.push_back(connection);
      }
      office.Callers.Send(listeners, step);
      onTold(room, step);
    }
  }

  /// Tells those present what other servers have done, up to this step.
  void catchUp(const std::string& name, int64_t last) {
    const auto& known = rooms.at(name);
    if (known.Present.empty() && known.Asked.empty() && known.Untold.empty()) {
      rooms.erase(name);  // Whoever needs it reads it again.
      return;
    }
    const auto elsewhere = std::make_shared<Rows>();
    office.Storage.Read(Peers::FindOthersAt(subjectOf(name), office.Peers.Id()),
                        [elsewhere](const Rows& rows) { *elsewhere = rows; });
    office.Storage.Read(Peers::FindNews(subjectOf(name), known.Told, last), [=, this](const Rows& rows) {
      const auto found = rooms.find(name);
      if (found == rooms.end()) return;
      auto& room = found->second;
      for (const auto& step : UnpackedRows<RoomStep>(rows)) {
        const bool isNext = !room.Loading && room.Asked.empty() && room.State.Step + 1 == step.Number;
        if (isNext) Apply(room.State, step);
        tell(room, step, [](LiveRoom&, const RoomStep&) {});
      }
      for (const auto& row : *elsewhere) dismiss(room, std::get<std::string>(row[0]));
      if (room.Told >= last) return;
      // Some are lost: whoever is cut off comes back and gets the room whole.
      for (const auto& [member, connection] : room.Present) office.Surroundings.Close(connection);
    });
  }

  /// He goes on at another server. Whoever is only on his way here may have been there before.
  void dismiss(LiveRoom& room, const std::string& userId) {
    std::erase_if(room.Present, [&](const auto& place) {
      auto* caller = office.Callers.Find(place.second);
      if (!caller || caller->UserId != userId) return false;
      roomOf(*caller).clear();
      office.Callers.Dismiss(place.second, Goodbye::Reason::ReplacedByNewer);
      return true;
    });
  }

  std::string kind;
  int64_t lastReading = 0;
};

}  // namespace game::online
