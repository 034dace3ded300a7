#pragma once

#include <algorithm>
#include <deque>
#include <iterator>
#include <set>
#include <utility>

#include "engine/storage/Alone.h"
#include "game/online/server/Office.h"
#include "game/online/server/storage/PackedCells.h"

namespace game::online {

/// Rooms that are lists of steps, as far as all kinds of them are alike. A step is decided at once, written, and then
/// told: nobody hears of one that could be lost.
///
/// Several servers may have members of one room. Whoever writes a step first has made it; the others read it, tell it
/// to their members, and decide anew what they had decided meanwhile.
template <typename RoomState, typename RoomStep, typename Member, typename Kept = std::monostate>
class LiveRooms {
public:
  /// Another server has made a step.
  void Hear(const News& news) {
    const auto name = NameIn(news.Subject, kind);
    const auto found = name ? rooms.find(*name) : rooms.end();
    if (found == rooms.end()) return;
    found->second.Made = std::max(found->second.Made, news.Number);
    goOn(*name);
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
    /// How often the first of them has failed: some the database never takes.
    int Failures = 0;
    /// While it is read, or something of it is looked at elsewhere, whatever is asked of it waits and keeps its order.
    bool IsBusy = false;
    std::function<void()> Holder;
    std::deque<std::function<void(LiveRoom*)>> Waiting;
    /// Differs each time that the room is read: what was decided before is void.
    int64_t Reading = 0;
    /// What goes on there beside its state. Another reading begins it anew.
    std::shared_ptr<Kept> Beside = std::make_shared<Kept>();
    /// The last step that is known to be written, by whatever server.
    int64_t Made = 0;
    /// The last one that those present have heard, and later ones that wait for their turn.
    int64_t Told = 0;
    std::map<int64_t, std::pair<RoomStep, Written>> Untold;
    /// Up to which one those of other servers were asked for.
    int64_t Sought = 0;
  };

  LiveRooms(Office office, std::string kind) : office(office), kind(std::move(kind)) {}
  ~LiveRooms() = default;

  // How a kind of rooms is stored.
  virtual Statement loadStatement(const std::string& name) const = 0;
  virtual RoomState read(const Rows& rows) const = 0;
  /// Keeps one that can't be read out of all lists. It stays for whoever runs the server.
  virtual Statement putAside(const std::string& name) const = 0;
  /// Refused where another server has made the step, or where its author is no longer there by this connection.
  virtual std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step,
                                                const Presence& author) const = 0;

  /// Whether anybody can come back to it.
  virtual bool hasSeats(const RoomState& room) const = 0;
  /// Its author needn't hear of a step that his answer tells him.
  virtual bool hears(const Member& member, const RoomStep& step) const = 0;
  /// Whoever has lost his seat while he was there comes back, and hears it.
  virtual bool hasSeat(const RoomState& /*room*/, const Member& /*member*/) const { return true; }
  /// The room in which he is.
  virtual std::string& roomOf(Caller& caller) = 0;

  std::string subjectOf(const std::string& name) const { return kind + "/" + name; }
  Presence presenceOf(const Caller& caller) const { return {office.Peers.Id(), caller.Connection, caller.UserId}; }

  /// Calls the handler with the room, at once or when it is free; with null where there is none, or none that can be
  /// read.
  void with(const std::string& name, std::function<void(LiveRoom*)> handler) {
    if (name.empty()) return handler(nullptr);
    const auto [room, isNew] = rooms.try_emplace(name);
    if (!isNew && !room->second.IsBusy) return handler(&room->second);
    room->second.Waiting.push_back(office.Storage.KeepPayer("a room", std::move(handler)));
    if (isNew) load(name);
  }

  /// Whether there is one all the same.
  bool isDamaged(const std::string& name) const { return damaged.contains(name); }

  using Next = std::function<void(LiveRoom& room)>;
  /// The room is busy until the answer says who goes on with it, or nobody will ever answer. Where it has to be read
  /// again meanwhile, `again` is called in his place.
  Reply<Next> hold(const std::string& name, LiveRoom& room, std::function<void()> again) {
    room.IsBusy = true;
    room.Holder = office.Storage.KeepPayer("a room", std::move(again));
    return await<Next>([=, this, reading = room.Reading](const Next* next) {
      const auto found = rooms.find(name);
      if (found == rooms.end() || found->second.Reading != reading) return;
      found->second.IsBusy = false;
      found->second.Holder = {};
      if (next) engine::DoAlone(subjectOf(name), [&] { (*next)(found->second); });
      serveWaiting(name);
    });
  }

  /// Nobody changes the room until the answer is there.
  void ask(const std::string& name, const Statement& question,
           const std::function<void(LiveRoom*, const Rows& answer)>& handler) {
    with(name, [=, this](LiveRoom* room) {
      if (!room) return handler(nullptr, {});
      const auto resume = hold(name, *room, [=, this] { ask(name, question, handler); });
      office.Storage.Read(question,
                          [=](const Rows& answer) { resume([&](LiveRoom& held) { handler(&held, answer); }); });
    });
  }

  /// Makes the step and writes it, with what else belongs to it; then it is told. Where that fails, `again` is called
  /// with the room as it is.
  void decide(const std::string& name, LiveRoom& room, RoomStep step, std::function<void()> again, Written written,
              std::vector<Statement> alongside = {}, const Presence& author = {}) {
    step.Number = room.State.Step + 1;
    auto next = room.State;
    Apply(next, step);
    auto write = stepStatements(next, step, author);
    std::ranges::move(alongside, std::back_inserter(write));
    const auto subject = subjectOf(name);
    if (office.Storage.IsShared()) write.push_back(office.Peers.AddNews(subject, step.Number, Pack(step)));
    std::ranges::move(office.Peers.Announce(subject, step.Number), std::back_inserter(write));
    // Up to here it may still fail, and leaves no trace.
    room.State = std::move(next);
    room.Asked.push_back(office.Storage.KeepPayer("a room", std::move(again)));
    const auto onWritten = [=, this, reading = room.Reading](WriteResult result) {
      const auto found = rooms.find(name);
      if (found == rooms.end() || found->second.Reading != reading) return;
      auto& current = found->second;
      const bool isGivenUp = result == WriteResult::Failed && ++current.Failures >= MostFailures;
      if (result == WriteResult::Written || isGivenUp) {
        current.Asked.pop_front();
        current.Failures = 0;
      }
      if (result != WriteResult::Written) return load(name);  // Nobody has heard of it.
      current.Made = std::max(current.Made, step.Number);
      current.Untold.insert_or_assign(step.Number, std::pair(step, written));
      goOn(name);
    };
    office.Storage.Write(std::move(write), onWritten, {subject, room.Reading});
  }

  /// Calls the handler with the room, or with null where there is none, unless he has come back to it meanwhile, here
  /// or at another server.
  void withoutHim(const std::string& name, const Presence& who, const std::function<void(LiveRoom*)>& handler,
                  const std::function<void()>& otherwise) {
    ask(name, Peers::Find(subjectOf(name), who.UserId), [=](LiveRoom* room, const Rows& found) {
      if (room && Peers::IsElsewhere(found, who)) {
        otherwise();
      } else {
        handler(room);
      }
    });
  }

  /// He hears nothing any more.
  void takeFromPlace(const std::string& name, const Presence& who) {
    const auto room = rooms.find(name);
    if (room == rooms.end() || who.Server != office.Peers.Id()) return;
    std::erase_if(room->second.Present, [&who](const auto& place) { return place.second == who.Connection; });
    goOn(name);
  }

  /// A member's newest connection is the one that hears.
  void takePlace(LiveRoom& room, const Member& member, ConnectionId connection) {
    auto& place = room.Present[member];
    if (place != 0 && place != connection) office.Callers.Dismiss(place, Goodbye::Reason::ReplacedByNewer);
    place = connection;
  }

  Office office;
  /// Those in which somebody is at this server, or where something is under way.
  std::map<std::string, LiveRoom, std::less<>> rooms;

private:
  static constexpr int MostFailures = 3;

  static bool isIdle(const LiveRoom& room) { return !room.IsBusy && room.Asked.empty(); }

  /// The handler gets null where nobody will ever answer.
  template <typename T>
  Reply<T> await(std::function<void(const T* answer)> handler) {
    return Reply<T>([lives = std::weak_ptr(lives), handler = std::move(handler)](const T* answer, const Error&) {
      if (!lives.expired()) handler(answer);
    });
  }

  void load(const std::string& name) {
    auto& room = rooms.at(name);
    // What isn't written is decided anew, before what was asked since.
    if (room.Holder) room.Asked.push_back(std::exchange(room.Holder, {}));
    for (; !room.Asked.empty(); room.Asked.pop_back()) {
      room.Waiting.push_front([ask = std::move(room.Asked.back())](LiveRoom*) { ask(); });
    }
    room.IsBusy = true;
    room.Reading = ++lastReading;
    room.Beside = std::make_shared<Kept>();
    room.Made = 0;
    const auto loaded = await<Rows>([=, this](const Rows* rows) { take(name, rows); });
    office.Storage.Read(loadStatement(name), [loaded](const Rows& rows) { loaded(rows); });
  }

  void take(const std::string& name, const Rows* rows) {
    if (!rows) return lose(name, false);
    auto& room = rooms.at(name);
    const bool isRead = !rows->empty() && engine::DoAlone(subjectOf(name), [&] { room.State = read(*rows); });
    if (isRead || rows->empty()) {
      damaged.erase(name);
    } else if (damaged.insert(name).second) {
      office.Storage.Write({putAside(name)});
    }
    if (!isRead) return lose(name);
    if (room.Made > room.State.Step) return load(name);
    room.Made = room.State.Step;
    room.IsBusy = false;
    serveWaiting(name);
  }

  /// Nobody finds it here any more. Those present come back, and hear why.
  void lose(const std::string& name, bool isKnown = true) {
    const auto lost = std::move(rooms.extract(name).mapped());
    for (const auto& [member, connection] : lost.Present) office.Surroundings.Close(connection);
    if (!isKnown) return;  // Whoever waits is refused.
    for (const auto& handler : lost.Waiting) engine::DoAlone(subjectOf(name), [&] { handler(nullptr); });
  }

  /// One after the other, until somebody keeps the room busy again.
  void serveWaiting(const std::string& name) {
    for (auto room = rooms.find(name); room != rooms.end() && !room->second.IsBusy; room = rooms.find(name)) {
      if (room->second.Waiting.empty()) return goOn(name);
      const auto handler = std::move(room->second.Waiting.front());
      room->second.Waiting.pop_front();
      engine::DoAlone(subjectOf(name), [&] { handler(&room->second); });
    }
  }

  /// Whatever has happened: those present hear all that is written, and the room is as it is written.
  void goOn(const std::string& name) {
    const auto found = rooms.find(name);
    if (found == rooms.end()) return;
    auto& room = found->second;
    tell(room);
    if (room.IsBusy) return;
    if (!room.Present.empty() && room.Told < room.Made) return seek(name, room);
    if (!isIdle(room)) return;  // It finds out whether others were quicker.
    if (!hasSeats(room.State)) return lose(name);
    if (room.Present.empty()) {
      rooms.erase(found);  // The next member reads it as it is then.
    } else if (room.Made > room.State.Step) {
      load(name);
    }
  }

  /// In the order of their numbers.
  void tell(LiveRoom& room) {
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
      engine::DoAlone("a step", [&] { onTold(room, step); });
      std::erase_if(room.Present, [&](const auto& place) {
        if (hasSeat(room.State, place.first)) return false;
        office.Surroundings.Close(place.second);
        return true;
      });
    }
  }

  /// Other servers have made steps that those present haven't heard.
  void seek(const std::string& name, LiveRoom& room) {
    if (room.Made <= room.Sought) return;
    const auto last = room.Sought = room.Made;
    const auto elsewhere = std::make_shared<Rows>();
    office.Storage.Read(Peers::FindOthersAt(subjectOf(name), office.Peers.Id()),
                        [elsewhere](const Rows& rows) { *elsewhere = rows; });
    const auto found = await<Rows>([=, this](const Rows* rows) {
      if (const auto sought = rooms.find(name); sought != rooms.end()) {
        for (const auto& row : *elsewhere) dismiss(sought->second, std::get<std::string>(row[0]));
        hearOthers(sought->second, rows ? *rows : Rows(), last);
      }
      goOn(name);
    });
    office.Storage.Read(Peers::FindNews(subjectOf(name), room.Told, last), [found](const Rows& rows) { found(rows); });
  }

  void hearOthers(LiveRoom& room, const Rows& news, int64_t last) {
    for (const auto& step : UnpackedRows<RoomStep>(news)) {
      const bool isNext = !room.IsBusy && room.Asked.empty() && room.State.Step + 1 == step.Number;
      if (isNext) Apply(room.State, step);
      room.Untold.try_emplace(step.Number, step, [](LiveRoom&, const RoomStep&) {});
    }
    tell(room);
    if (room.Told >= last) return;
    // Some are lost. Whoever is cut off comes back and gets the room whole; nobody else waits for him.
    for (const auto& [member, connection] : std::exchange(room.Present, {})) office.Surroundings.Close(connection);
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
  /// Each is tried again when somebody comes: another version of the server may be able to read it.
  std::set<std::string, std::less<>> damaged;
  /// Whatever is answered later finds nobody here.
  std::shared_ptr<bool> lives = std::make_shared<bool>(true);
};

}  // namespace game::online
