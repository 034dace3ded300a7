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

/// How the server handles rooms, as far as all kinds of rooms are alike. A request passes four stages: `with` gives it
/// the room, once that is loaded and free; `decide` applies a step to the room in memory; the step is written to the
/// database; and the members get it. If writing fails, or another server was the first to write a step with this
/// number, the room is loaded again, and the request starts anew. A room is busy while it is being loaded, and while a
/// request holds it to wait for an answer (`hold`, `ask`). Other requests then wait in order. Steps that other servers
/// have written are read from the database and sent to the members here, too. A room stays in memory while it has
/// members at this server or anything is under way.
template <typename RoomState, typename RoomStep, typename Member, typename Kept = std::monostate>
class LiveRooms {
public:
  /// Another server has announced a step that it has written.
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
    /// The room with all its steps, including those that aren't written yet.
    RoomState State;
    /// The members at this server, each with the connection to which steps are sent.
    std::map<Member, ConnectionId> Present;
    /// The requests behind the steps that aren't written yet, in order. If writing fails, they run again.
    std::deque<std::function<void()>> Asked;
    /// How often writing the first of these steps has failed. After the third time its request is dropped, because the
    /// database may never take it.
    int Failures = 0;
    /// Whether the room is being loaded or held. Until it is free, requests stay in `Waiting`. If it is loaded again
    /// while it is held, `Holder` repeats the request that holds it.
    bool IsBusy = false;
    std::function<void()> Holder;
    std::deque<std::function<void(LiveRoom*)>> Waiting;
    /// The number of the last load. Answers that belong to an earlier load are ignored.
    int64_t Reading = 0;
    /// What a kind of rooms keeps in memory with each room. Every load replaces it with a new one.
    std::shared_ptr<Kept> Beside = std::make_shared<Kept>();
    /// The number of the last step that is known to be written, by any server.
    int64_t Made = 0;
    /// The number of the last step that was sent to the members, and the written steps that still have to be sent.
    int64_t Told = 0;
    std::map<int64_t, std::pair<RoomStep, Written>> Untold;
    /// Up to which number steps of other servers have been requested from the database.
    int64_t Sought = 0;
  };

  LiveRooms(Office office, std::string kind) : office(office), kind(std::move(kind)) {}
  ~LiveRooms() = default;

  // How this kind of rooms is read from the database.
  virtual Statement loadStatement(const std::string& name) const = 0;
  virtual RoomState read(const Rows& rows) const = 0;
  /// Takes a damaged room out of all lists. It stays in the database, where the operator finds it.
  virtual Statement putAside(const std::string& name) const = 0;
  /// Returns the statements that write a step. They are refused if another server has already written a step with this
  /// number, or if the author has left or come by another connection since.
  virtual std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step,
                                                const Presence& author) const = 0;

  /// Whether anybody still has a seat in the room.
  virtual bool hasSeats(const RoomState& room) const = 0;
  /// Whether a step is sent to the member. Its author may get it with the answer instead.
  virtual bool hears(const Member& member, const RoomStep& step) const = 0;
  /// Whether the member still has a seat. The server closes the connection of one who hasn't; the client reconnects and
  /// learns why.
  virtual bool hasSeat(const RoomState& /*room*/, const Member& /*member*/) const { return true; }
  /// The field of the caller that names the room of this kind in which the user is.
  virtual std::string& roomOf(Caller& caller) = 0;

  std::string subjectOf(const std::string& name) const { return kind + "/" + name; }
  Presence presenceOf(const Caller& caller) const { return {office.Peers.Id(), caller.Connection, caller.UserId}; }

  /// Calls the handler with the room, at once or when it is no longer busy. The handler gets null if the room doesn't
  /// exist or can't be read.
  void with(const std::string& name, std::function<void(LiveRoom*)> handler) {
    if (name.empty()) return handler(nullptr);
    const auto [room, isNew] = rooms.try_emplace(name);
    if (!isNew && !room->second.IsBusy) return handler(&room->second);
    room->second.Waiting.push_back(office.Storage.KeepPayer("a room", std::move(handler)));
    if (isNew) load(name);
  }

  /// Whether the room exists but couldn't be read.
  bool isDamaged(const std::string& name) const { return damaged.contains(name); }

  using Next = std::function<void(LiveRoom& room)>;
  /// Keeps the room busy until the returned reply is called or dropped. Call the reply with a function that goes on
  /// with the room. If the room is loaded again meanwhile, `again` is called instead of that function.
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

  /// Reads rows from the database, and calls the handler with the room and the rows. The room stays busy, and so
  /// unchanged, in between. If it doesn't exist, the handler gets null and no rows.
  void ask(const std::string& name, const Statement& question,
           const std::function<void(LiveRoom*, const Rows& answer)>& handler) {
    with(name, [=, this](LiveRoom* room) {
      if (!room) return handler(nullptr, {});
      const auto resume = hold(name, *room, [=, this] { ask(name, question, handler); });
      office.Storage.Read(question,
                          [=](const Rows& answer) { resume([&](LiveRoom& held) { handler(&held, answer); }); });
    });
  }

  /// Applies a step to the room, and writes it in one transaction with the statements `alongside`. `written` is called
  /// after the step was written and sent to the members. If writing fails, the room is loaded again, and then `again`
  /// is called to repeat the request.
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
    // Whatever may throw comes before this line, so that a failure leaves the room unchanged.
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
      if (result != WriteResult::Written) return load(name);  // No member has received the step.
      current.Made = std::max(current.Made, step.Number);
      current.Untold.insert_or_assign(step.Number, std::pair(step, written));
      goOn(name);
    };
    office.Storage.Write(std::move(write), onWritten, {subject, room.Reading});
  }

  /// Calls the handler with the room, or with null if there is none. If the user has come back to the room by another
  /// connection, at any server, it calls `otherwise` instead.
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

  /// Stops sending the room's steps to this connection.
  void takeFromPlace(const std::string& name, const Presence& who) {
    const auto room = rooms.find(name);
    if (room == rooms.end() || who.Server != office.Peers.Id()) return;
    std::erase_if(room->second.Present, [&who](const auto& place) { return place.second == who.Connection; });
    goOn(name);
  }

  /// Sends the room's steps to this connection of the member from now on, and closes the member's former one.
  void takePlace(LiveRoom& room, const Member& member, ConnectionId connection) {
    auto& place = room.Present[member];
    if (place != 0 && place != connection) office.Callers.Dismiss(place, Goodbye::Reason::ReplacedByNewer);
    place = connection;
  }

  Office office;
  /// The rooms in memory: those with members at this server, and those where something is under way.
  std::map<std::string, LiveRoom, std::less<>> rooms;

private:
  static constexpr int MostFailures = 3;

  static bool isIdle(const LiveRoom& room) { return !room.IsBusy && room.Asked.empty(); }

  /// Returns a reply that calls the handler. The handler gets null if the reply is dropped without an answer.
  template <typename T>
  Reply<T> await(std::function<void(const T* answer)> handler) {
    return Reply<T>([lives = std::weak_ptr(lives), handler = std::move(handler)](const T* answer, const Error&) {
      if (!lives.expired()) handler(answer);
    });
  }

  void load(const std::string& name) {
    auto& room = rooms.at(name);
    // Requests whose steps weren't written run again, before the ones that have come since.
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

  /// Removes the room from memory and disconnects its members, who learn why when they come back. If `isKnown` is
  /// false, the database hasn't answered, and the requests that wait are refused. Otherwise they get null for the room.
  void lose(const std::string& name, bool isKnown = true) {
    const auto lost = std::move(rooms.extract(name).mapped());
    for (const auto& [member, connection] : lost.Present) office.Surroundings.Close(connection);
    if (!isKnown) return;  // Dropping the handlers refuses their requests.
    for (const auto& handler : lost.Waiting) engine::DoAlone(subjectOf(name), [&] { handler(nullptr); });
  }

  /// Calls the waiting handlers in order, until one of them keeps the room busy.
  void serveWaiting(const std::string& name) {
    for (auto room = rooms.find(name); room != rooms.end() && !room->second.IsBusy; room = rooms.find(name)) {
      if (room->second.Waiting.empty()) return goOn(name);
      const auto handler = std::move(room->second.Waiting.front());
      room->second.Waiting.pop_front();
      engine::DoAlone(subjectOf(name), [&] { handler(&room->second); });
    }
  }

  /// To be called after each change. Sends to the members what is written, and fetches missing steps of other servers.
  /// When nothing is under way, it removes a room from memory that has no members here or no seats, and loads one again
  /// that is behind the database.
  void goOn(const std::string& name) {
    const auto found = rooms.find(name);
    if (found == rooms.end()) return;
    auto& room = found->second;
    tell(room);
    if (room.IsBusy) return;
    if (!room.Present.empty() && room.Told < room.Made) return seek(name, room);
    if (!isIdle(room)) return;  // Each waiting request calls goOn again.
    if (!hasSeats(room.State)) return lose(name);
    if (room.Present.empty()) {
      rooms.erase(found);  // It is loaded again when a member enters.
    } else if (room.Made > room.State.Step) {
      load(name);
    }
  }

  /// Sends written steps to the members, in the order of their numbers, up to the first one that is missing.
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

  /// Reads the steps of other servers that the members here haven't got, and disconnects members who have joined by
  /// another server since.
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
    // Some steps are no longer stored as news. The members are disconnected, and get the whole room when they come
    // back.
    for (const auto& [member, connection] : std::exchange(room.Present, {})) office.Surroundings.Close(connection);
  }

  /// Disconnects a user who has come to the room by another server. Connections that are still joining here aren't in
  /// Present, and stay.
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
  /// The names of rooms that couldn't be read. Each is loaded again whenever a user asks for it, and removed from here
  /// if that succeeds.
  std::set<std::string, std::less<>> damaged;
  /// Expires with this object. Answers that come later are ignored.
  std::shared_ptr<bool> lives = std::make_shared<bool>(true);
};

}  // namespace game::online
