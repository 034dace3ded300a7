#include "game/online/server/rooms/Rooms.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/Mails.h"
#include "game/online/server/rooms/Absences.h"
#include "game/online/server/rooms/RoomChat.h"
#include "game/online/server/rooms/RoomLimits.h"
#include "game/online/server/rooms/RoomTable.h"
#include "game/online/server/rooms/Turns.h"

namespace game::online {

namespace {

using Keys = MultiplayerConsts_core;

constexpr const char* FindInvitation = "SELECT 1 FROM invitations WHERE account = $1 AND room = $2";

constexpr int64_t ListInterval = 2'000;
constexpr int64_t LimitInterval = 60'000;

LobbyRoom Entry(const RoomState& room) {
  LobbyRoom entry = {.Name = room.Name,
                     .PlayerCount = static_cast<int32_t>(room.Actors.size()),
                     .MaxPlayers = room.MaxPlayers,
                     .Open = room.Open,
                     .Visible = room.Visible,
                     .Properties = {}};
  for (const auto& key : room.ListedKeys) {
    if (auto value = ShownInLists(room, key); !value.IsNull()) entry.Properties[key] = std::move(value);
  }
  return entry;
}

}  // namespace

Rooms::Rooms(Office office) : LiveRooms(office, "room") {
  addWebCalls();
  office.Storage.Write({BeginMissingAbsences(office.Surroundings.Now())}, [](WriteResult) {});
}

void Rooms::Answer(Caller& caller, const EnterRooms& request, Reply<Nothing> reply) {
  const auto token = std::exchange(caller.Tokens[Service::Rooms], {});
  if (token.empty() || token != request.Token) return reply.Refuse(AccountError::NotSignedIn, "Wrong token");
  caller.InRooms = true;
  reply();
}

void Rooms::Answer(Caller& caller, const JoinLobby&, Reply<Nothing> reply) {
  if (!caller.InRooms || !caller.Room.empty()) return reply.Refuse(1, "Not in the lobby's reach");
  reply();
  caller.InLobby = true;
  LobbyUpdate whole{.IsWhole = true, .Changed = {}, .Removed = {}, .Closed = {}};
  for (const auto& [name, entry] : list) whole.Changed.push_back(entry);
  office.Callers.Send(caller.Connection, whole);
}

void Rooms::Answer(Caller& caller, const CreateRoom& request, Reply<InRoom> reply) {
  if (!caller.InRooms || !caller.Room.empty()) return reply.Refuse(1, "Already in a room");
  if (auto why = WhyRefused(request.Properties); !why.empty()) return reply.Refuse(1, std::move(why));
  if (auto why = WhyTooLarge(request.Properties, request.ListedKeys); !why.empty())
    return reply.Refuse(1, std::move(why));
  if (request.Name.empty() || request.Name.size() > LongestName) return reply.Refuse(1, "No name for a room");
  office.Storage.Read(CountSeatsStatement(caller.UserId), [=, this, connection = caller.Connection](const Rows& seats) {
    if (HasTooManySeats(seats)) return reply.Refuse(JoinError::TooManyRooms, "Too many rooms");
    const auto* creator = office.Callers.Find(connection);
    if (!creator) return;
    const auto password = Read<std::string>(request.Properties, Keys::RoomOptionsPasswordKey);
    if (password.empty()) return create(connection, request, reply);
    if (!office.Limits.Take(limits::LockedRooms, creator->UserId)) return reply.Refuse(TooManyTries());
    office.Passwords.Hash(creator->Address, password, [=, this](const std::string& hash) {
      auto locked = request;
      locked.Properties[std::string(Keys::RoomOptionsPasswordKey)] = hash;
      create(connection, locked, reply);
    });
  });
}

void Rooms::create(ConnectionId connection, const CreateRoom& request, const Reply<InRoom>& reply) {
  auto* caller = office.Callers.Find(connection);
  if (!caller) return;
  if (!caller->InRooms || !caller->Room.empty()) return reply.Refuse(1, "Already in a room");
  if (rooms.contains(request.Name)) return reply.Refuse(JoinError::NameTaken, "The name is taken");
  auto& room = begin(request.Name);
  room.State.Name = request.Name;
  room.State.MaxPlayers = request.MaxPlayers;
  room.State.ListedKeys = request.ListedKeys;
  room.State.Properties = request.Properties;
  std::erase_if(room.State.Properties, [](const auto& property) { return !FindProperty(property.first); });
  Apply(room.State, {.Number = 1, .Changes = {ActorJoined{1, caller->UserId, caller->DisplayName}}});
  takeSeat(*caller, request.Name, 1);
  auto write = CreateStatements(room.State, office.Surroundings.Now());
  const auto subject = subjectOf(request.Name);
  write.push_back(Peers::Arrive(subject, presenceOf(*caller)));
  const auto onWritten = [=, this, name = request.Name](WriteResult result) {
    if (result == WriteResult::Written) {
      auto& created = rooms.at(name);
      created.Told = created.State.Step;
      enter(created, 1, connection);
      reply({1, created.State});
      ready(name);
      return;
    }
    if (auto* creator = office.Callers.Find(connection)) creator->Room.clear();
    reply.Refuse(JoinError::NameTaken, "The name is taken");
    load(name);
  };
  office.Storage.Write(std::move(write), onWritten, {subject, room.Reading});
}

void Rooms::Answer(Caller& caller, const JoinRoom& request, Reply<InRoom> reply) {
  if (request.Rejoin) return join(caller.Connection, request, reply, {});
  office.Storage.Read(CountSeatsStatement(caller.UserId), [=, this, connection = caller.Connection](const Rows& seats) {
    join(connection, request, reply, {.MayTakeSeat = !HasTooManySeats(seats)});
  });
}

void Rooms::join(ConnectionId connection, const JoinRoom& request, const Reply<InRoom>& reply, Admission admission) {
  with(request.Name, [=, this](LiveRoom* room) {
    auto* caller = office.Callers.Find(connection);
    if (!caller) return;
    if (!caller->InRooms || !caller->Room.empty()) return reply.Refuse(1, "Already in a room");
    if (!room) return reply.Refuse(JoinError::GameDoesNotExist, "The room doesn't exist");
    const auto& state = room->State;
    const auto* seat = state.FindUser(caller->UserId);
    const bool full = state.MaxPlayers > 0 && static_cast<int32_t>(state.Actors.size()) >= state.MaxPlayers;
    if (seat ? state.IsRemoved(seat->Number) : request.Rejoin || !state.Open) {
      return reply.Refuse(JoinError::GameClosed, "The room is closed");
    }
    if (!seat && full) return reply.Refuse(JoinError::GameFull, "The room is full");
    if (!seat && !admission.MayTakeSeat) return reply.Refuse(JoinError::TooManyRooms, "Too many rooms");
    const auto password = Read<std::string>(state.Properties, Keys::RoomOptionsPasswordKey);
    if (!seat && !password.empty() && !admission.IsExpected) return checkPassword(*caller, request, reply, password);

    const int32_t actor = seat ? seat->Number : state.LastActor + 1;
    takeSeat(*caller, request.Name, actor);
    const auto answer = std::make_shared<InRoom>();
    decide(
        *room, {.Changes = {ActorJoined{actor, caller->UserId, caller->DisplayName}}},
        [=, this] {
          if (auto* again = office.Callers.Find(connection)) again->Room.clear();
          join(connection, request, reply, admission);
        },
        [=, this](LiveRoom& joined, const RoomStep&) {
          enter(joined, actor, connection);
          reply(*answer);
        },
        {Peers::Arrive(subjectOf(request.Name), presenceOf(*caller)), EndAbsence(caller->UserId, request.Name)});
    *answer = {actor, room->State};
  });
}

void Rooms::checkPassword(const Caller& caller, const JoinRoom& request, const Reply<InRoom>& reply,
                          const std::string& hash) {
  const auto enter = [=, this, connection = caller.Connection] {
    join(connection, request, reply, {.MayTakeSeat = true, .IsExpected = true});
  };
  const Guess guess{caller.Address, "room " + request.Name, caller.UserId};
  office.Storage.Read({FindInvitation, {caller.UserId, request.Name}}, [=, this](const Rows& invitations) {
    if (!invitations.empty()) return enter();
    const bool isTaken = office.Passwords.Check(guess, request.Password, {hash}, [=](int fitting) {
      fitting == 0 ? enter() : reply.Refuse(JoinError::WrongPassword, "Wrong password");
    });
    if (!isTaken) reply.Refuse(TooManyTries());
  });
}

void Rooms::Answer(Caller& caller, const LeaveRoom& request, Reply<std::string> reply) {
  if (caller.Room.empty()) return reply.Refuse(JoinError::GameDoesNotExist, "Not in a room");
  const auto name = std::exchange(caller.Room, {});
  leave(presenceOf(caller), name, request.Inactive, [=] { reply(name); });
}

void Rooms::Disconnected(const Caller& caller) {
  if (!caller.Room.empty()) leave(presenceOf(caller), caller.Room, true, [] {});
}

void Rooms::Leave(const std::string& subject, const Presence& who) {
  if (const auto name = NameIn(subject, "room")) leave(who, *name, true, [] {});
}

void Rooms::leave(const Presence& who, const std::string& name, bool inactive, std::function<void()> left) {
  takeFromPlace(name, who);
  const auto onFound = [=, this](LiveRoom* room) {
    const auto* actor = room ? room->State.FindUser(who.UserId) : nullptr;
    const auto depart = Peers::Depart(subjectOf(name), who);
    if (!actor || (inactive && !actor->Active)) {
      office.Storage.Write({depart}, [](WriteResult) {});
      return left();
    }
    decide(
        *room, {.Changes = {ActorLeft{actor->Number, inactive}}}, [=, this] { leave(who, name, inactive, left); },
        [=](LiveRoom&, const RoomStep&) { left(); },
        {depart, inactive ? BeginAbsence(who.UserId, name, office.Surroundings.Now()) : EndAbsence(who.UserId, name)});
  };
  withoutHim(name, who, onFound, left);
}

void Rooms::Answer(Caller& caller, const ChangeRoom& request, Reply<int64_t> reply) {
  const Changing changing = {caller.Room, caller.Actor, std::make_shared<const RoomRequest>(request.Request), reply};
  if (!SavedGameIn(request.Request)) return change(changing);
  // Only who may save it has his game looked at.
  office.Pauses.Begin(caller.Connection);
  with(caller.Room, [=, this, connection = caller.Connection](LiveRoom* room) {
    if (auto why = whyRefused(room, changing)) {
      office.Pauses.End(connection);
      return reply.Refuse(std::move(*why));
    }
    office.Surroundings.Judge([asked = changing.Request] { return IsSound(*SavedGameIn(*asked)); },
                              [=, this](bool isSound) {
                                office.Pauses.End(connection);
                                if (!isSound) return reply.Refuse(1, "The saved game is damaged");
                                // On a newer connection he may have moved since.
                                const auto* saver = office.Callers.Find(connection);
                                if (!saver || saver->Room != changing.Room) return reply.Refuse(1, "Not in the room");
                                change(changing);
                              });
  });
}

std::optional<Error> Rooms::whyRefused(const LiveRoom* room, const Changing& changing) {
  if (!room || !room->State.FindActor(changing.Actor)) {
    return Error{static_cast<int32_t>(JoinError::GameDoesNotExist), "Not in a room", {}};
  }
  auto why = WhyRefused(room->State, changing.Actor, *changing.Request);
  if (why.empty()) why = WhyTooLarge(room->State, changing.Actor, *changing.Request);
  return why.empty() ? std::nullopt : std::optional(Error{1, std::move(why), {}});
}

void Rooms::change(const Changing& changing) {
  with(changing.Room, [=, this](LiveRoom* room) {
    if (auto why = whyRefused(room, changing)) return changing.Reply.Refuse(std::move(*why));
    decide(
        *room, {.Author = changing.Actor, .Handled = changing.Request->Handled, .Changes = changing.Request->Changes},
        [=, this] { change(changing); },
        [reply = changing.Reply](LiveRoom&, const RoomStep& step) { reply(step.Number); });
    const auto spoken = SpokenIn(changing.Request->Changes);
    if (spoken.empty()) return;
    // Where it isn't written, he says it again, and it is kept then.
    decide(
        *room, {.Changes = {KeepLine(room->State, changing.Actor, spoken, office.Surroundings.Now())}}, [] {},
        [](LiveRoom&, const RoomStep&) {});
  });
}

bool Rooms::Serve() {
  const auto now = office.Surroundings.Now();
  if (now < nextUpdate) return false;
  nextUpdate = now + ListInterval;
  if (now >= nextLimits) {
    nextLimits = now + LimitInterval;
    office.Storage.Read(HurriedRoomsStatement(now), [this, now](const Rows& hurried) {
      for (const auto& room : Summaries(hurried)) office.Storage.Write(WarnStatements(room, now), [](WriteResult) {});
    });
    office.Storage.Read(LateRoomsStatement(now), [this](const Rows& late) {
      for (const auto& row : late) removeLate(std::get<std::string>(row[0]), std::get<int64_t>(row[1]));
    });
  }

  office.Storage.Read(FindLongAbsences(now), [this](const Rows& absent) {
    for (const auto& row : absent) FreeSeat(std::get<std::string>(row[0]), std::get<std::string>(row[1]), false);
  });

  forgetIdleRooms();
  office.Storage.Read(LobbyStatement(), [this](const Rows& rows) {
    std::vector<ConnectionId> lobby;
    for (const auto& [connection, caller] : office.Callers.All()) {
      if (caller.InLobby) lobby.push_back(connection);
    }
    const auto update = refreshList(Summaries(rows));
    if (!update.Changed.empty() || !update.Removed.empty()) office.Callers.Send(lobby, update);
    if (!lobby.empty() && !update.Removed.empty()) tellClosed(lobby, update.Removed);
  });
  return true;
}

void Rooms::FreeSeat(const std::string& name, const std::string& userId, bool evenIfThere) {
  with(name, [=, this](LiveRoom* room) {
    const auto* actor = room ? room->State.FindUser(userId) : nullptr;
    const auto end = EndAbsence(userId, name);
    if (!actor || (actor->Active && !evenIfThere) || room->State.IsRemoved(actor->Number)) {
      return office.Storage.Write({end}, [](WriteResult) {});
    }
    // Where it isn't written, the next look finds him again.
    decide(
        *room, {.Changes = {ActorRemoved{actor->Number}}}, [] {}, [](LiveRoom&, const RoomStep&) {}, {end});
  });
}

void Rooms::Remove(const std::string& name, const Statement& done) {
  with(name, [=, this](LiveRoom* room) {
    if (!room) return office.Storage.Write({done}, [](WriteResult) {});
    RoomStep step;
    for (const auto& [number, actor] : room->State.Actors) step.Changes.push_back(ActorRemoved{number});
    decide(
        *room, std::move(step), [] {},
        [this](LiveRoom& removed, const RoomStep&) {
          // They come back, and hear that it is gone.
          for (const auto& [actor, connection] : removed.Present) office.Surroundings.Close(connection);
        },
        {done});
  });
}

void Rooms::removeLate(const std::string& name, int64_t step) {
  with(name, [=, this](LiveRoom* room) {
    // Whoever has moved meanwhile was in time.
    if (!room || room->State.Step != step) return;
    RoomStep removal;
    for (const auto actor : AwaitedIn(room->State)) removal.Changes.push_back(ActorRemoved{actor});
    if (removal.Changes.empty()) return;
    // Where it isn't written, the next look finds him again.
    decide(
        *room, std::move(removal), [] {}, [](LiveRoom&, const RoomStep&) {});
  });
}

Statement Rooms::loadStatement(const std::string& name) const {
  return LoadStatement(name);
}

RoomState Rooms::read(const Rows& rows) const {
  return LoadRoom(rows);
}

std::vector<Statement> Rooms::stepStatements(const RoomState& room, const RoomStep& step) const {
  return StepStatements(room, step, office.Surroundings.Now());
}

bool Rooms::hasSeats(const RoomState& room) const {
  return HasSeats(room);
}

void Rooms::decide(LiveRoom& room, RoomStep step, std::function<void()> again, Written written,
                   std::vector<Statement> alongside) {
  step.AuthorWasMaster = step.Author != 0 && step.Author == room.State.Master;
  auto news = NewsOfTurn(room.State, step, office.Surroundings.Now());
  std::ranges::move(news.Write, std::back_inserter(alongside));
  const auto onWritten = [this, called = std::move(news.Called), written = std::move(written)](LiveRoom& changed,
                                                                                               const RoomStep& made) {
    for (const auto& userId : called) CallToGame(office, userId, changed.State.Name);
    written(changed, made);
  };
  LiveRooms::decide(room.State.Name, room, std::move(step), std::move(again), onWritten, std::move(alongside));
}

void Rooms::takeSeat(Caller& caller, const std::string& room, int32_t actor) {
  for (auto* other : office.Callers.OfUser(caller.UserId)) {
    if (other != &caller && other->Room == room) other->Room.clear();
  }
  caller.Room = room;
  caller.Actor = actor;
  caller.InLobby = false;
}

void Rooms::enter(LiveRoom& room, int32_t actor, ConnectionId connection) {
  const auto* caller = office.Callers.Find(connection);
  if (!caller || caller->Room != room.State.Name) return;  // He has gone meanwhile.
  takePlace(room, actor, connection);
}

LobbyUpdate Rooms::refreshList(const std::vector<RoomState>& joinable) {
  LobbyUpdate update;
  std::map<std::string, LobbyRoom> now;
  for (const auto& room : joinable) {
    if (room.Visible) now.emplace(room.Name, Entry(room));
  }
  for (const auto& [name, entry] : now) {
    const auto old = list.find(name);
    if (old == list.end() || old->second != entry) update.Changed.push_back(entry);
  }
  for (const auto& [name, entry] : list) {
    if (!now.contains(name)) update.Removed.push_back(name);
  }
  list = std::move(now);
  return update;
}

void Rooms::tellClosed(const std::vector<ConnectionId>& lobby, const std::vector<std::string>& removed) {
  const auto update = std::make_shared<LobbyUpdate>();
  for (const auto& name : removed) {
    office.Storage.Read(IsJoinableStatement(name), [=, this, isLast = name == removed.back()](const Rows& joinable) {
      if (joinable.empty()) update->Closed.push_back(name);
      if (isLast && !update->Closed.empty()) office.Callers.Send(lobby, *update);
    });
  }
}

}  // namespace game::online
