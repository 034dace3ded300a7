#include "kit/online/server/matches/Matches.h"

#include <algorithm>
#include <iterator>

#include "engine/connection/Network.h"
#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/server/matches/MatchNews.h"
#include "kit/online/server/matches/MatchRules.h"

namespace game::online::systems {

namespace {

using Keys = MultiplayerConsts_core;

constexpr int64_t DueInterval = 1'000;
constexpr int64_t TidyingInterval = 3'600'000;

}  // namespace

Matches::Matches(const MatchOffice& office) : LiveRooms(office, "match") {
  addProcedures();
  addCollections(office.Collections);
}

Match Matches::New(Surroundings& surroundings, RoomState state) {
  state.moveLimitTimestamp = surroundings.Now();
  state.label.lobbyState = RoomLobbyState::Open;
  return {.Id = NewId(surroundings.RandomBytes(16)), .State = std::move(state)};
}

void Matches::create(const Caller& caller, RoomState state, const std::string& password,
                     const Reply<std::string>& reply) {
  if (!office.Limits.Take(
          {{limits::RoomsOfAccount, caller.UserId}, {limits::RoomsOfNetwork, engine::NetworkOf(caller.Address)}})) {
    return reply.Refuse(TooManyTries());
  }
  const auto match = New(office.Surroundings, std::move(state));
  const auto write = [=, this](const std::string& hash) {
    office.Storage.Write(CreateStatements(match, hash), [=](WriteResult result) {
      if (result == WriteResult::Written) {
        reply(match.Id);
      } else {
        reply.Refuse(Unavailable());
      }
    });
  };
  if (password.empty()) return write({});
  if (!office.Limits.Take(limits::LockedRooms, caller.UserId)) return reply.Refuse(TooManyTries());
  office.Passwords.Hash(caller.Address, password, write);
}

void Matches::Answer(Caller& caller, const JoinMatch& request, Reply<Match> reply) {
  with(request.Id,
       [=, this, connection = caller.Connection, user = caller.UserId, address = caller.Address](LiveRoom* room) {
         if (!room && isDamaged(request.Id)) return reply.Refuse(JoinError::GameDamaged, "LKey_GameDamagedKey");
         if (!room) return reply.Refuse(JoinError::GameDoesNotExist, "LKey_GameDoesNotExistKey");
         const auto& match = room->State;
         if (auto why = WhyCannotEnter(match, user); !why.empty()) {
           return reply.Refuse(JoinError::GameClosed, std::move(why));
         }
         const auto& invited = match.State.invitationsData.players;
         const bool isExpected = match.FindActorOf(user) || match.State.expectedActors.contains(user) ||
                                 std::ranges::find(invited, user, &InvitedPlayerID::userId) != invited.end();
         if (isExpected || !match.State.label.passwordProtected) return enter(connection, request.Id, reply);

         office.Storage.Read(PasswordStatement(request.Id), [=, this](const Rows& rows) {
           const auto hash = rows.empty() ? std::string() : std::get<std::string>(rows[0][0]);
           const bool isTaken = office.Passwords.Check(
               {address, "match " + request.Id}, request.Password, {hash}, [=, this](const std::string& fitting) {
                 if (!fitting.empty()) return enter(connection, request.Id, reply);
                 reply.Refuse(AccountError::InvalidPassword, "LKey_Incorrect password");
               });
           if (!isTaken) reply.Refuse(AccountError::TooManyTries, "LKey_Incorrect password");
         });
       });
}

void Matches::enter(ConnectionId connection, const std::string& id, const Reply<Match>& reply) {
  with(id, [=, this](LiveRoom* room) {
    auto* caller = office.Callers.Find(connection);
    if (!caller) return;
    if (!room) return reply.Refuse(JoinError::GameDoesNotExist, "LKey_GameDoesNotExistKey");
    if (auto why = WhyCannotEnter(room->State, caller->UserId); !why.empty()) {
      return reply.Refuse(JoinError::GameClosed, std::move(why));
    }
    // The connection leaves its former match, and replaces other connections of the same user in this one.
    auto& place = roomOf(*caller);
    if (!place.empty() && place != id) leave(*caller, place, true);
    for (auto* other : office.Callers.OfUser(caller->UserId)) {
      if (roomOf(*other) == id) roomOf(*other).clear();
    }
    place = id;

    // The match right after this step, which is filled in below. Later steps follow as messages.
    const auto answer = std::make_shared<Match>();
    const UserPresence presence = {caller->UserId, std::to_string(connection), caller->DisplayName};
    const auto onSent = [=, this](LiveRoom& entered, const MatchStep&) {
      auto* who = office.Callers.Find(connection);
      if (!who || roomOf(*who) != id) return;  // The user has left meanwhile.
      beginSending(entered, who->UserId, connection);
      reply(*answer);
    };
    applyAndWrite(id, *room, {.Match = id, .Changes = Enter(room->State, presence)},
                  {.Repeat = [=, this] { enter(connection, id, reply); },
                   .OnSent = onSent,
                   .Alongside = {MarkNewsAsSeen(caller->UserId, id), EndAbsenceStatement(caller->UserId, id),
                                 Peers::Arrive(subjectOf(id), presenceOf(*caller))}});
    *answer = room->State;
  });
}

void Matches::Answer(Caller& caller, const LeaveMatch& request, Reply<Nothing> reply) {
  if (roomOf(caller) != request.Id || request.Id.empty()) return reply.Refuse(1, "Not in this room");
  roomOf(caller).clear();
  leave(caller, request.Id, true, [reply] { reply(); });
}

void Matches::Disconnected(const Caller& caller) {
  const auto entered = matchOfConnection.extract(caller.Connection);
  if (entered && !entered.mapped().empty()) leave(caller, entered.mapped(), true);
}

void Matches::writeDeparture(const Presence& who, const std::string& id, bool inactive, const Reply<Nothing>& left) {
  const auto onFound = [=, this](LiveRoom* room) {
    auto changes = room ? systems::Leave(room->State, who.UserId) : std::vector<MatchChange>();
    const auto depart = Peers::Depart(subjectOf(id), who);
    if (changes.empty()) {
      office.Storage.Write({depart});
      return left();
    }
    applyAndWrite(id, *room, {.Match = id, .Changes = std::move(changes)},
                  {.Repeat = [=, this] { writeDeparture(who, id, inactive, left); },
                   .OnSent = [left](LiveRoom&, const MatchStep&) { left(); },
                   .Alongside = {depart}});
  };
  withUnlessBack(id, who, onFound, [left] { left(); });
}

void Matches::Answer(Caller& caller, const ChangeMatch& request, Reply<Nothing> reply) {
  const auto code = static_cast<RoomOpCode>(request.Code);
  if (code == RoomOpCode::INVITE_PLAYER) {
    const auto invitation = FromJson<SendInvitationOpData>(request.State).value_or(SendInvitationOpData());
    return office.Storage.Read(FindAccount(AccountKey::Id, invitation.userId),
                               [=, this, connection = caller.Connection](const Rows& rows) {
                                 if (rows.empty()) {
                                   reply.Refuse(AccountError::AccountNotFound, "User not found");
                                 } else {
                                   change(connection, request, reply);
                                 }
                               });
  }
  if (code != RoomOpCode::JOIN_GAME) return change(caller.Connection, request, reply);
  office.Storage.Read(CountSeatsStatement(caller.UserId), [=, this, connection = caller.Connection](const Rows& rows) {
    if (std::get<int64_t>(rows.at(0)[0]) >= ServerConsts::maxUserRooms) return reply.Refuse(1, "Too many games");
    change(connection, request, reply);
  });
}

void Matches::change(ConnectionId connection, const ChangeMatch& request, const Reply<Nothing>& reply,
                     const Ratings& ratings) {
  with(request.Id, [=, this](LiveRoom* room) {
    const auto* caller = office.Callers.Find(connection);
    if (!caller) return;
    if (!room) return reply.Refuse(JoinError::GameDoesNotExist, "LKey_GameDoesNotExistKey");
    const auto code = static_cast<RoomOpCode>(request.Code);
    auto ruling = Judge(room->State, {code, request.State, caller->UserId, office.Surroundings.Now()});
    if (!ruling.Refusal.empty()) return reply.Refuse(1, std::move(ruling.Refusal));
    MatchStep step = {.Match = request.Id,
                      .Author = caller->UserId,
                      .AuthorWasMaster = IsMaster(room->State, caller->UserId),
                      .LastAppliedStep = request.LastAppliedStep,
                      .Changes = std::move(ruling.Changes)};
    if (code == RoomOpCode::INVITE_PLAYER)
      invite(*caller, room->State, FromJson<SendInvitationOpData>(request.State)->userId);
    if (code == RoomOpCode::SUBMIT_STATISTICS) return count(room->State, request.State, reply);
    if (step.Changes.empty()) return reply();
    if (const auto outcomes = OutcomesIn(room->State, step.Changes); !AreRated(ratings, outcomes)) {
      return Rate(office.Storage, room->State, outcomes, office.Surroundings.Now(),
                  [=, this](const Ratings& rated) { change(connection, request, reply, rated); });
    }
    auto news = NotificationStatements(room->State, step, office.Surroundings.Now());
    std::ranges::move(TakeRatings(room->State, step.Changes, ratings), std::back_inserter(news));
    applyAndWrite(request.Id, *room, std::move(step),
                  {.Repeat = [=, this] { change(connection, request, reply); },
                   .OnSent = [reply](LiveRoom&, const MatchStep&) { reply(); },
                   .Alongside = std::move(news)});
  });
}

void Matches::invite(const Caller& sender, const Match& match, const std::string& userId) {
  // Invitation and notification are written together. If the invited user has blocked the sender, both are refused, and
  // the sender isn't told.
  std::vector<Statement> write = {InviteStatement(userId, match.Id, sender.UserId)};
  const auto name = [](std::string_view key) { return std::string(key); };
  write.push_back(AddNotification({.UserId = userId,
                                   .Room = match.Id,
                                   .Kind = game::PushNotificationType::InviteToRoom,
                                   .Time = office.Surroundings.Now(),
                                   .Content = {{name(Keys::RoomOptionsDisplayNameKey), match.State.label.name},
                                               {name(Keys::InvitationSenderNicknameKey), sender.DisplayName}}}));
  office.Storage.Write(std::move(write));
}

void Matches::count(const Match& match, const std::string& statistics, const Reply<Nothing>& reply) {
  std::vector<Statement> write;
  const auto counted = FromJson<SubmitStatisticsOpData>(statistics);
  for (const auto& [actorId, changes] : counted->actorsStatistics) {
    const auto* actor = match.FindActor(actorId);
    if (!actor || actor->userId.empty()) continue;
    std::ranges::move(AddStatistics(actor->userId, changes), std::back_inserter(write));
  }
  office.Storage.Write(std::move(write), [reply](WriteResult result) {
    if (result == WriteResult::Written) {
      reply();
    } else {
      reply.Refuse(Unavailable());
    }
  });
}

bool Matches::Serve() {
  const auto now = office.Surroundings.SteadyNow();
  if (now < nextDue) return false;
  nextDue = now + DueInterval;
  repeatUnwritten();
  const auto date = office.Surroundings.Now();
  if (now >= nextTidying) {
    nextTidying = now + TidyingInterval;
    freeDesertedSeats(date);
  }
  office.Storage.Read(DueStatement(date), [this](const Rows& due) {
    for (const auto& row : due) applyDueChanges(std::get<std::string>(row[0]));
  });
  return true;
}

void Matches::applyDueChanges(const std::string& id) {
  applyEvent(id, [](const Match& match, int64_t now) -> std::optional<std::vector<MatchChange>> {
    if (DueAt(match) == 0 || DueAt(match) > now) return {};
    return DueChanges(match, now);
  });
}

void Matches::freeDesertedSeats(int64_t now) {
  office.Storage.Write({BeginAbsencesStatement(now)});
  office.Storage.Read(DesertedSeatsStatement(now), [this](const Rows& seats) {
    for (const auto& seat : seats) {
      applyEvent(std::get<std::string>(seat[0]),
                 [userId = std::get<std::string>(seat[1])](const Match& match,
                                                           int64_t then) -> std::optional<std::vector<MatchChange>> {
                   if (match.State.presences.contains(userId)) return {};
                   auto ruling = Judge(match, {.Code = RoomOpCode::ABANDON_GAME, .UserId = userId, .Now = then});
                   if (!ruling.Refusal.empty()) return {};
                   return std::move(ruling.Changes);
                 });
    }
  });
}

void Matches::applyEvent(const std::string& id, const Event& event, const Ratings& ratings) {
  with(id, [=, this](LiveRoom* room) {
    const auto now = office.Surroundings.Now();
    auto changes = room ? event(room->State, now) : std::nullopt;
    if (!changes) return;
    MatchStep step = {.Match = id, .Changes = std::move(*changes)};
    if (const auto outcomes = OutcomesIn(room->State, step.Changes); !AreRated(ratings, outcomes)) {
      return Rate(office.Storage, room->State, outcomes, now,
                  [=, this](const Ratings& rated) { applyEvent(id, event, rated); });
    }
    auto news = NotificationStatements(room->State, step, now);
    std::ranges::move(TakeRatings(room->State, step.Changes, ratings), std::back_inserter(news));
    applyAndWrite(id, *room, std::move(step),
                  {.Repeat = [=, this] { applyEvent(id, event); }, .Alongside = std::move(news)});
  });
}

}  // namespace game::online::systems
