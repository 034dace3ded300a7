#pragma once

#include <algorithm>
#include <deque>
#include <iterator>
#include <utility>

#include "game/online/server/Office.h"

namespace game::online {

/// Rooms that are lists of steps, as far as all kinds of them are alike. A step is decided at once, written, and then
/// told: nobody hears of one that could be lost.
template <typename RoomState, typename RoomStep, typename Member>
class LiveRooms {
protected:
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
  };

  using Written = std::function<void(LiveRoom& room, const RoomStep& step)>;

  explicit LiveRooms(Office office) : office(office) {}
  ~LiveRooms() = default;

  // How a kind of rooms is stored.
  virtual Statement loadStatement(const std::string& name) const = 0;
  virtual RoomState read(const Rows& rows) const = 0;
  virtual std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step) const = 0;

  /// Whether anybody can come back to it.
  virtual bool hasSeats(const RoomState& room) const = 0;
  /// Its author needn't hear of a step that his answer tells him.
  virtual bool hears(const Member& member, const RoomStep& step) const = 0;
  /// It was read, and somebody may seem to be there who isn't.
  virtual void onLoaded(const std::string& name, LiveRoom& room) = 0;
  /// Lists may show something else of it.
  virtual void onChanged(const std::string& /*name*/) {}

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
        loaded.LastPresence = office.Surroundings.Now();
        onLoaded(name, loaded);
        return ready(name);
      }
      const auto waiting = std::move(loaded.Waiting);
      rooms.erase(name);
      onChanged(name);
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
    onChanged(name);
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
    office.Storage.Write(std::move(write), [=, this, reading = room.Reading](WriteResult result) {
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
      std::vector<ConnectionId> listeners;
      for (const auto& [member, connection] : current.Present) {
        if (hears(member, step)) listeners.push_back(connection);
      }
      office.Callers.Send(listeners, step);
      written(current, step);
      onChanged(name);
      if (current.Asked.empty() && !hasSeats(current.State)) rooms.erase(name);
    });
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
      if (idle) onChanged(name);
      next = idle ? rooms.erase(next) : std::next(next);
    }
  }

  Office office;
  std::map<std::string, LiveRoom, std::less<>> rooms;

private:
  int64_t lastReading = 0;
};

}  // namespace game::online
