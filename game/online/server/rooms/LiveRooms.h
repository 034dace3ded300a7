#pragma once

#include <iterator>
#include <set>
#include <utility>

#include "engine/storage/Alone.h"
#include "game/online/server/Office.h"
#include "game/online/server/rooms/RoomQueue.h"
#include "game/online/server/rooms/StepDelivery.h"
#include "game/online/server/storage/PackedCells.h"

namespace game::online {

/// The default for the template parameter `Kept` of LiveRooms, for kinds of rooms that keep no further data in memory.
struct NothingKept {
  void Reload() {}
};

/// Base of the server's parts that manage rooms: keeps rooms in memory while they are used, writes their changes to the
/// database, and sends them to the members. A derived class adds what is special about its kind of rooms. The functions
/// stand in the order in which a request passes them: it gets its room by `with`, and changes it by `applyAndWrite`.
/// Once the database has the step, `sendWrittenSteps` sends it to the members, and the request is answered:
///
///     with(name, [=, this](LiveRoom* room) {
///       if (!room) return reply.Refuse(1, "There is no such room");
///       applyAndWrite(name, *room, {.Changes = changes}, {.OnSent = [reply](auto&, auto&) { reply(); }});
///     });
///
/// What happens to a room:
///
///     A room is   while                             and then
///     loading     the database reads it             free; loading again, if another server has written a step since;
///                                                   removed from memory, if it is missing or damaged
///     held        one request waits for the         free
///                 referee or the database
///     free        requests run, and their steps     idle; loading, if writing fails or another server has been first:
///                 are written                       then these requests run again
///     behind      steps of other servers are read   idle; loading, if they couldn't be applied to the room
///                 for the members here
///     idle        it has members at this server     removed from memory
template <typename RoomState, typename RoomStep, typename Member, typename Kept = NothingKept>
class LiveRooms {
public:
  /// Called when another server has changed something in the database. If it has written a step of a room that is in
  /// memory here, the members at this server get the step.
  void Hear(const News& news) {
    const auto name = NameIn(news.Subject, kind);
    const auto found = name ? rooms.find(*name) : rooms.end();
    if (found == rooms.end()) return;
    found->second.Delivery.NoteWritten(news.Number);
    catchUpAndRelease(*name);
  }

  /// Notes in the database that the user of a dead server has left the room that `subject` names. Does nothing if
  /// `subject` names something else than a room of this kind. If writing fails, the next search for dead servers
  /// reports the user again.
  void RemovePresence(const std::string& subject, const Presence& who) {
    const auto ignored = Reply<Nothing>([](const Nothing*, const Error&) {});
    if (const auto name = NameIn(subject, kind)) writeDeparture(who, *name, true, ignored);
  }

protected:
  struct LiveRoom {
    explicit LiveRoom(Storage& storage) : Queue(storage) {}

    /// The room with all its steps, including those that aren't written yet.
    RoomState State;
    /// Further data that this kind of rooms keeps in memory. Its function Reload is called each time before the room is
    /// loaded from the database.
    Kept Extra = {};
    RoomQueue<LiveRoom> Queue;
    /// The members at this server, each with the connection to which steps are sent.
    std::map<Member, ConnectionId> Present;
    StepDelivery<LiveRoom, RoomStep> Delivery;
  };
  using SentHandler = typename StepDelivery<LiveRoom, RoomStep>::Handler;

  LiveRooms(Office office, std::string kind) : office(office), kind(std::move(kind)) {}
  ~LiveRooms() = default;

  // Functions that read a room of this kind from the database.
  virtual Statement loadStatement(const std::string& name) const = 0;
  virtual RoomState read(const Rows& rows) const = 0;
  /// Returns the statement that takes a damaged room out of all lists. The room stays in the database, where the
  /// operator finds it.
  virtual Statement putAside(const std::string& name) const = 0;
  /// Returns the statements that write a step. They are refused if another server has already written a step with the
  /// same number, or if the step's author has left the room or has come back by another connection since.
  virtual std::vector<Statement> stepStatements(const RoomState& room, const RoomStep& step,
                                                const Presence& author) const = 0;

  /// Whether anybody can still come back to the room. If not, the room is removed from memory.
  virtual bool isStillNeeded(const RoomState& room) const = 0;
  /// Whether the member gets the step in a message. The step's author may get it with the answer to his request
  /// instead.
  virtual bool receives(const Member& member, const RoomStep& step) const = 0;
  /// Whether the member still has a seat in the room. If not, the server closes his connection. The client then
  /// reconnects and learns why.
  virtual bool hasSeat(const RoomState& /*room*/, const Member& /*member*/) const { return true; }
  /// Returns the field of the caller that holds the name of his room of this kind.
  virtual std::string& roomOf(Caller& caller) = 0;
  /// Writes that the user has left the room, unless he is already back, and then calls `left`. If writing fails, `left`
  /// is destroyed without being called. If `inactive` is true, the user keeps the seat.
  virtual void writeDeparture(const Presence& who, const std::string& name, bool inactive,
                              const Reply<Nothing>& left) = 0;

  std::string subjectOf(const std::string& name) const { return kind + "/" + name; }
  Presence presenceOf(const Caller& caller) const { return {office.Peers.Id(), caller.Connection, caller.UserId}; }

  /// Calls the handler with the room, at once or when it is no longer busy. The handler gets null if the room doesn't
  /// exist or can't be read.
  void with(const std::string& name, std::function<void(LiveRoom*)> handler) {
    if (name.empty()) return handler(nullptr);
    const auto [room, isNew] = rooms.try_emplace(name, office.Storage);
    if (!isNew && !room->second.Queue.IsBusy()) return handler(&room->second);
    room->second.Queue.Add(std::move(handler));
    if (isNew) load(name);
  }

  /// Whether the room exists but couldn't be read.
  bool isDamaged(const std::string& name) const { return damaged.contains(name); }

  /// Reads rows from the database, and calls the handler with the room and the rows. The room is busy during the read,
  /// so it doesn't change. If the room doesn't exist, the handler gets null and no rows.
  void withRows(const std::string& name, const Statement& question,
                const std::function<void(LiveRoom*, const Rows& answer)>& handler) {
    with(name, [=, this](LiveRoom* room) {
      if (!room) return handler(nullptr, {});
      const auto resume = hold(name, *room, [=, this] { withRows(name, question, handler); });
      office.Storage.Read(question,
                          [=](const Rows& answer) { resume([&](LiveRoom& held) { handler(&held, answer); }); });
    });
  }

  /// Calls `handler` with the room, or with null if there is none. If the user has come back to the room, at any
  /// server, calls `otherwise` instead.
  void withUnlessBack(const std::string& name, const Presence& who, const std::function<void(LiveRoom*)>& handler,
                      const std::function<void()>& otherwise) {
    withRows(name, Peers::Find(subjectOf(name), who.UserId), [=, this](LiveRoom* room, const Rows& found) {
      auto* caller = office.Callers.Find(who.Connection);
      const bool isHere = caller && caller->UserId == who.UserId && roomOf(*caller) == name;
      if (room && (isHere || Peers::IsElsewhere(found, who))) {
        otherwise();
      } else {
        handler(room);
      }
    });
  }

  using Continuation = std::function<void(LiveRoom& room)>;
  /// Keeps the room busy, so that other requests for it wait, until the returned reply is called or its last copy is
  /// destroyed. Call the reply with a function, which then gets the room. If the room was loaded again meanwhile, the
  /// function isn't called, and `repeat` is called instead.
  Reply<Continuation> hold(const std::string& name, LiveRoom& room, std::function<void()> repeat) {
    room.Queue.Hold(std::move(repeat));
    return await<Continuation>([=, this, loadNumber = room.Queue.LoadNumber()](const Continuation* next) {
      auto* held = findUnlessReloaded(name, loadNumber);
      if (!held) return;
      held->Queue.Release();
      if (next) engine::DoAlone(subjectOf(name), [&] { (*next)(*held); });
      runWaiting(name);
    });
  }

  /// What applyAndWrite needs for a step, besides the step itself.
  struct StepContext {
    /// Repeats the request that has made the step. If the step can't be written, the room is loaded again, and then
    /// this function is called.
    std::function<void()> Repeat = [] {};
    /// Called after the step was written and sent to the members.
    SentHandler OnSent = [](LiveRoom&, const RoomStep&) {};
    /// Statements that are written in the same transaction as the step.
    std::vector<Statement> Alongside = {};
    /// The member whose request has made the step; empty if the server has made it by itself. If the step can't be
    /// written, his connection is closed.
    Presence Author = {};
  };

  /// Applies a step to the room, and writes it to the database.
  void applyAndWrite(const std::string& name, LiveRoom& room, RoomStep step, StepContext context) {
    step.Number = room.State.Step + 1;
    auto next = room.State;
    Apply(next, step);
    auto write = stepStatements(next, step, context.Author);
    std::ranges::move(context.Alongside, std::back_inserter(write));
    const auto subject = subjectOf(name);
    if (office.Storage.IsShared()) write.push_back(office.Peers.AddNews(subject, step.Number, Pack(step)));
    std::ranges::move(office.Peers.Announce(subject, step.Number), std::back_inserter(write));
    // Whatever may throw comes before this line, so that a failure leaves the room unchanged.
    room.State = std::move(next);
    room.Queue.AddUnwritten(std::move(context.Repeat));
    const auto loadNumber = room.Queue.LoadNumber();
    const auto onResult = [=, this, onSent = std::move(context.OnSent),
                           author = context.Author.Connection](WriteResult result) {
      auto* written = findUnlessReloaded(name, loadNumber);
      if (!written) return;
      // Closes the author's connection before his request is destroyed and thereby refused. His client comes back when
      // the database can write again, and repeats the moves that weren't confirmed.
      const auto givenUp = written->Queue.EndWrite(result);
      if (givenUp && author != 0) office.Surroundings.Close(author);
      if (result != WriteResult::Written) return load(name);  // No member has received the step.
      written->Delivery.NoteWritten(step.Number);
      written->Delivery.UnsentSteps.insert_or_assign(step.Number, UnsentStep{step, onSent});
      catchUpAndRelease(name);
    };
    office.Storage.Write(std::move(write), onResult, {subject, loadNumber});
  }

  /// Sends the room's steps to this connection of the member from now on, and closes the connection that has got them
  /// before.
  void beginSending(LiveRoom& room, const Member& member, ConnectionId connection) {
    auto& present = room.Present[member];
    if (present != 0 && present != connection) office.Callers.Dismiss(present, Goodbye::Reason::ReplacedByNewer);
    present = connection;
  }

  /// Stops sending steps of the room to the connection of `who`.
  void endSending(const std::string& name, const Presence& who) {
    const auto room = rooms.find(name);
    if (room == rooms.end() || who.Server != office.Peers.Id()) return;
    std::erase_if(room->second.Present, [&who](const auto& present) { return present.second == who.Connection; });
    catchUpAndRelease(name);
  }

  /// Lets a user of this server leave the room, and calls `onLeft` when that is written. If writing fails, the next
  /// call of repeatUnwritten tries to write that the user is away.
  void leave(
      const Caller& caller, const std::string& name, bool inactive, std::function<void()> onLeft = [] {}) {
    const auto who = presenceOf(caller);
    writeDeparture(who, name, inactive, awaitWritten([=, this] { repeatDeparture(who, name); }, std::move(onLeft)));
    endSending(name, who);
  }

  /// Returns a reply to be called when something is written that mustn't get lost. The reply calls `onWritten`. If
  /// writing fails, and the reply is destroyed without being called, the next call of repeatUnwritten calls `repeat`.
  Reply<Nothing> awaitWritten(
      std::function<void()> repeat, std::function<void()> onWritten = [] {}) {
    return await<Nothing>([=, this](const Nothing* written) {
      if (written) return onWritten();
      unwritten.push_back(office.Storage.KeepPayer("an unwritten request", repeat));
    });
  }
  /// Repeats all writes that have failed since the last call, by the functions `repeat` that awaitWritten has got. To
  /// be called regularly.
  void repeatUnwritten() {
    for (const auto& repeat : std::exchange(unwritten, {})) repeat();
  }

  /// Returns a reply that calls the handler with the answer, or with null if the reply is destroyed without an answer.
  template <typename T>
  Reply<T> await(std::function<void(const T* answer)> handler) {
    return Reply<T>([lives = std::weak_ptr(lives), handler = std::move(handler)](const T* answer, const Error&) {
      if (!lives.expired()) handler(answer);
    });
  }

  Office office;
  /// The rooms in memory, by name: those with members at this server, and those with unfinished requests.
  std::map<std::string, LiveRoom, std::less<>> rooms;

private:
  using UnsentStep = typename StepDelivery<LiveRoom, RoomStep>::UnsentStep;

  /// Writes that a user has left a room and is away. If writing fails, tries it again until it succeeds.
  void repeatDeparture(const Presence& who, const std::string& name) {
    writeDeparture(who, name, true, awaitWritten([=, this] { repeatDeparture(who, name); }));
  }

  /// Returns the room. Returns null if the room is no longer in memory, or if it has been loaded again since the load
  /// with the number `loadNumber`.
  LiveRoom* findUnlessReloaded(const std::string& name, int64_t loadNumber) {
    const auto found = rooms.find(name);
    return found == rooms.end() || found->second.Queue.LoadNumber() != loadNumber ? nullptr : &found->second;
  }

  /// Reads the room from the database, and then runs its waiting requests. The first are those whose steps couldn't be
  /// written.
  void load(const std::string& name) {
    auto& room = rooms.at(name);
    room.Queue.BeginLoad(++lastLoadNumber);
    room.Extra.Reload();
    room.Delivery.LastWrittenStep = 0;
    const auto loaded = await<Rows>([=, this](const Rows* rows) { finishLoad(name, rows); });
    office.Storage.Read(loadStatement(name), [loaded](const Rows& rows) { loaded(rows); });
  }

  /// Makes the room from the rows that `load` has read, and then runs the waiting requests. `rows` is null if the
  /// database hasn't answered.
  void finishLoad(const std::string& name, const Rows* rows) {
    if (!rows) return unloadAndDisconnect(name, false);
    auto& room = rooms.at(name);
    const bool isRead = !rows->empty() && engine::DoAlone(subjectOf(name), [&] { room.State = read(*rows); });
    if (isRead || rows->empty()) {
      damaged.erase(name);
    } else if (damaged.insert(name).second) {
      office.Storage.Write({putAside(name)});
    }
    if (!isRead) return unloadAndDisconnect(name);
    if (room.Delivery.LastSentStep > room.State.Step) {
      // The database has been replaced by an older copy of it. The members get the whole room when they come back.
      room.Delivery = {};
      disconnectMembers(room);
    }
    if (room.Delivery.LastWrittenStep > room.State.Step) return load(name);
    room.Delivery.LastWrittenStep = room.State.Step;
    room.Queue.Release();
    runWaiting(name);
  }

  /// Runs the waiting requests in order, until one of them keeps the room busy.
  void runWaiting(const std::string& name) {
    for (auto room = rooms.find(name); room != rooms.end() && !room->second.Queue.IsBusy(); room = rooms.find(name)) {
      const auto request = room->second.Queue.TakeNext();
      if (!request) return catchUpAndRelease(name);
      engine::DoAlone(subjectOf(name), [&] { request(&room->second); });
    }
  }

  /// Sends written steps to the members at this server, and reads missing steps of other servers from the database.
  /// Then, if the room has no unfinished requests: removes it from memory if it has no members here or isn't needed any
  /// more, or loads it again if another server has written newer steps. To be called after each change.
  void catchUpAndRelease(const std::string& name) {
    const auto found = rooms.find(name);
    if (found == rooms.end()) return;
    auto& room = found->second;
    sendWrittenSteps(room);
    if (room.Queue.IsBusy()) return;
    const auto& delivery = room.Delivery;
    if (!room.Present.empty() && delivery.LastSentStep < delivery.LastWrittenStep) {
      return requestMissingSteps(name, room);
    }
    if (!room.Queue.IsIdle()) return;  // This function is called again with the result of each write.
    if (!isStillNeeded(room.State)) return unloadAndDisconnect(name);
    if (room.Present.empty()) {
      rooms.erase(found);  // The next request for the room loads it again.
    } else if (delivery.LastWrittenStep > room.State.Step) {
      load(name);
    }
  }

  /// Sends written steps to the members, in the order of their numbers, up to the first missing number. Disconnects the
  /// members who have lost their seats by these steps.
  void sendWrittenSteps(LiveRoom& room) {
    while (const auto next = room.Delivery.TakeNext(!room.Present.empty())) {
      const auto& [step, onSent] = *next;
      std::vector<ConnectionId> receivers;
      for (const auto& [member, connection] : room.Present) {
        if (receives(member, step)) receivers.push_back(connection);
      }
      office.Callers.Send(receivers, step);
      engine::DoAlone("a step", [&] { onSent(room, step); });
      std::erase_if(room.Present, [&](const auto& present) {
        if (hasSeat(room.State, present.first)) return false;
        office.Surroundings.Close(present.second);
        return true;
      });
    }
  }

  /// Reads the steps of other servers that the members at this server haven't got yet, and passes them to
  /// sendMissingSteps. Also disconnects users who have come to the room by another server meanwhile.
  void requestMissingSteps(const std::string& name, LiveRoom& room) {
    auto& delivery = room.Delivery;
    if (delivery.LastWrittenStep <= delivery.LastRequestedStep) return;
    const auto last = delivery.LastRequestedStep = delivery.LastWrittenStep;
    const auto elsewhere = std::make_shared<Rows>();
    office.Storage.Read(Peers::FindMembersElsewhere(subjectOf(name), office.Peers.Id()),
                        [elsewhere](const Rows& rows) { *elsewhere = rows; });
    const auto found = await<Rows>([=, this](const Rows* rows) {
      if (const auto behind = rooms.find(name); behind != rooms.end()) {
        for (const auto& row : *elsewhere) dismiss(behind->second, std::get<std::string>(row[0]));
        sendMissingSteps(behind->second, rows ? *rows : Rows(), last);
      }
      catchUpAndRelease(name);
    });
    office.Storage.Read(Peers::FindNews(subjectOf(name), delivery.LastSentStep, last),
                        [found](const Rows& rows) { found(rows); });
  }

  /// Sends steps of other servers to the members here, and applies each one to the room if the room has all steps
  /// before it. If a step up to the number `last` is missing, disconnects the members.
  void sendMissingSteps(LiveRoom& room, const Rows& news, int64_t last) {
    for (const auto& step : UnpackedRows<RoomStep>(news)) {
      if (room.Queue.IsIdle() && room.State.Step + 1 == step.Number) Apply(room.State, step);
      room.Delivery.UnsentSteps.try_emplace(step.Number, UnsentStep{step, [](LiveRoom&, const RoomStep&) {}});
    }
    sendWrittenSteps(room);
    if (room.Delivery.LastSentStep >= last) return;
    // Some steps have been deleted from the table `news`. The members get the whole room when they reconnect.
    disconnectMembers(room);
  }

  void disconnectMembers(LiveRoom& room) {
    for (const auto& [member, connection] : std::exchange(room.Present, {})) office.Surroundings.Close(connection);
  }

  /// Disconnects a member at this server who has come to the room by another server since. His connections that are
  /// still joining the room here stay open.
  void dismiss(LiveRoom& room, const std::string& userId) {
    std::erase_if(room.Present, [&](const auto& present) {
      auto* caller = office.Callers.Find(present.second);
      if (!caller || caller->UserId != userId) return false;
      roomOf(*caller).clear();
      office.Callers.Dismiss(present.second, Goodbye::Reason::ReplacedByNewer);
      return true;
    });
  }

  /// Removes the room from memory and disconnects its members, who learn why when they come back. The waiting requests
  /// get null for the room. If `isKnown` is false, because the database hasn't answered, they are refused instead.
  void unloadAndDisconnect(const std::string& name, bool isKnown = true) {
    auto unloaded = rooms.extract(name);
    auto& room = unloaded.mapped();
    disconnectMembers(room);
    if (!isKnown) return;  // Dropping the requests refuses them.
    while (const auto request = room.Queue.TakeNext()) {
      engine::DoAlone(subjectOf(name), [&] { request(nullptr); });
    }
  }

  std::string kind;
  int64_t lastLoadNumber = 0;
  /// The names of rooms that couldn't be read. Such a room is loaded again whenever a user asks for it. If that
  /// succeeds, its name is removed from here.
  std::set<std::string, std::less<>> damaged;
  /// The functions that the next repeatUnwritten has to call.
  std::vector<std::function<void()>> unwritten;
  /// Expires when this object is destroyed, so that later answers of the database are ignored.
  std::shared_ptr<bool> lives = std::make_shared<bool>(true);
};

}  // namespace game::online
