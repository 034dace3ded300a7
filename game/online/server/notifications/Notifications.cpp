#include "game/online/server/notifications/Notifications.h"

#include <algorithm>
#include <charconv>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "game/online/server/rooms/Lobby.h"
#include "game/online/server/rooms/RoomTable.h"

namespace game::online {

namespace {

using Keys = MultiplayerConsts_core;

constexpr const char* FindUnseen = "SELECT room, kind FROM notifications WHERE account = $1 AND seen = 0";
constexpr const char* SetSeen = "UPDATE notifications SET seen = 1 WHERE account = $1 AND room = $2 AND kind = $3";
constexpr size_t MostAtOnce = 500;

/// Returns the number that the text contains, or -1 if the text is no number.
int32_t numberOf(std::string_view text) {
  int32_t number = -1;
  const auto read = std::from_chars(text.data(), text.data() + text.size(), number);
  return read.ptr == text.data() + text.size() ? number : -1;
}

std::string entryId(const std::string& room, int64_t kind) {
  return room + "_" + std::to_string(kind);
}

Dictionary entryOf(const Notification& notification) {
  auto entry = notification.Content;
  entry[std::string(Keys::RoomIdKey)] = notification.Room;
  entry[std::string(Keys::NotificationTypeIdKey)] = notification.Kind;
  entry[std::string(Keys::TimeOriginKey)] = notification.Time;
  entry[std::string(Keys::NotificationReadKey)] = notification.Seen;
  entry[std::string(Keys::NotificationsSentKey)] = false;
  return entry;
}

}  // namespace

Notifications::Notifications(Office office) : office(office) {
  const auto add = [&office](const char* name, auto function) { office.WebCalls[name] = function; };
  add("SendNotif", [this](Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply) {
    send(caller, request, reply);
  });
  add("GetNotifications",
      [this](Caller& caller, const Dictionary&, const Reply<Dictionary>& reply) { read(caller, reply); });
  add("SetReadNotifications", [this](Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply) {
    setRead(caller, request, reply);
  });
  add("InviteToRoom", [this](Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply) {
    invite(caller, request, reply);
  });
  add("GetInvitations",
      [this](Caller& caller, const Dictionary&, const Reply<Dictionary>& reply) { readInvitations(caller, reply); });
}

void Notifications::send(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply) {
  const auto name = Read<std::string>(request, "GameId");
  const auto kind = static_cast<PushNotificationType>(numberOf(Read<std::string>(request, "NotType")));
  const auto actor = numberOf(Read<std::string>(request, "ActorNr"));
  // Clients may send only this kind of notification. The server itself adds the notifications about a game's events.
  const bool isTheirs = kind == PushNotificationType::GameCanBeStarted;
  if (name.empty() || caller.Room != name || !isTheirs) return reply.Refuse(1, "Not for this room");
  if (!office.Limits.Take(limits::Invitations, caller.UserId)) return reply.Refuse(TooManyTries());
  office.Storage.Read(SummaryStatement(name), [=, this](const Rows& rows) {
    const auto rooms = Summaries(rows);
    const auto* receiver = rooms.empty() ? nullptr : rooms[0].FindActor(actor);
    // Only the owner can begin the game.
    const bool canBegin =
        receiver && actor == rooms[0].Owner() && !Read<bool>(rooms[0].Properties, Keys::GameStartedKey);
    if (!canBegin) return reply.Refuse(1, "This player can't begin a game");
    const Dictionary done = {{"Result", Dictionary{{"ActorNr", actor}}}};
    if (receiver->Active) return reply(done);  // A player in the room sees there that the game can begin.
    const Value& shown = Find(rooms[0].Properties, Keys::RoomOptionsDisplayNameKey);
    office.Storage.Write({AddNotification({.UserId = receiver->UserId,
                                           .Room = name,
                                           .Kind = kind,
                                           .Time = newTime(),
                                           .Content = {{std::string(Keys::RoomOptionsDisplayNameKey), shown}}})},
                         [=](WriteResult result) {
                           if (result != WriteResult::Written) return reply.Refuse(Unavailable());
                           reply(done);
                         });
  });
}

void Notifications::read(Caller& caller, const Reply<Dictionary>& reply) {
  office.ReadMany(FindNotificationsOf(caller.UserId), [reply](const Rows& rows) {
    Dictionary answer;
    for (const auto& notification : NotificationsOf(rows)) {
      answer[entryId(notification.Room, static_cast<int64_t>(notification.Kind))] = entryOf(notification);
    }
    reply(answer);
  });
}

void Notifications::setRead(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply) {
  if (request.size() > MostAtOnce) return reply.Refuse(1, "Too many at once");
  // Only those notifications are written that the player has and hasn't seen yet. Other numbers in the request would
  // make the database work in vain.
  office.Storage.Read({FindUnseen, {caller.UserId}}, [=, this, id = caller.UserId](const Rows& unseen) {
    std::vector<Statement> write;
    for (const auto& row : unseen) {
      const auto& room = std::get<std::string>(row[0]);
      const auto kind = std::get<int64_t>(row[1]);
      if (request.contains(entryId(room, kind))) write.push_back({SetSeen, {id, room, kind}});
    }
    if (write.empty()) return reply();
    office.Storage.Write(std::move(write), [reply](WriteResult result) {
      if (result != WriteResult::Written) return reply.Refuse(Unavailable());
      reply();
    });
  });
}

void Notifications::invite(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply) {
  const auto room = Read<std::string>(request, "GameId");
  const auto guest = Read<std::string>(request, Keys::PlayerToInvitePlayfabID);
  const bool isThere = !room.empty() && caller.Room == room;
  if (!isThere || !office.Limits.Take(limits::Invitations, caller.UserId)) return reply({{guest, false}});
  office.Storage.Read(SummaryStatement(room), [=, this, id = caller.UserId](const Rows& rows) {
    const auto rooms = Summaries(rows);
    // Invited players need no password, so only the host may invite them.
    const auto* host = rooms.empty() ? nullptr : rooms[0].FindActor(rooms[0].Owner());
    if (!host || host->UserId != id) return reply({{guest, false}});
    const Value& shown = Find(rooms[0].Properties, Keys::RoomOptionsDisplayNameKey);
    const Notification news = {.UserId = guest,
                               .Room = room,
                               .Kind = PushNotificationType::InviteToRoom,
                               .Time = newTime(),
                               .Content = {{std::string(Keys::RoomOptionsDisplayNameKey), shown}}};
    const std::vector<Limits::Use> received = {{limits::InvitationsOfGuest, guest}};
    const bool isCounted = office.Limits.Take(received);
    office.Storage.Write({InviteTo(room, guest, id, !isCounted), AddNotification(news)}, [=, this](WriteResult result) {
      const bool isInvited = result == WriteResult::Written;
      if (isCounted && !isInvited) office.Limits.GiveBack(received);
      reply({{guest, isInvited}});
    });
  });
}

void Notifications::readInvitations(Caller& caller, const Reply<Dictionary>& reply) {
  office.ReadMany(FindInvitationsOf(caller.UserId), [reply](const Rows& rows) {
    Dictionary answer;
    for (const auto& row : rows) {
      // The room's entry is added here, because the lists of open rooms are limited in length and may lack it.
      for (const auto& room : Summaries({row})) {
        auto entry = ListEntry(room);
        entry[std::string(Keys::InvitationSednerPlayfabIDKey)] = std::get<std::string>(row[1]);
        entry[std::string(Keys::InvitationSenderNicknameKey)] = std::get<std::string>(row[2]);
        answer[room.Name] = std::move(entry);
      }
    }
    reply(answer);
  });
}

int64_t Notifications::newTime() {
  const auto now = office.Surroundings.Now();
  // A time that is more than a second before the last one is used all the same, because the clock was set back.
  const bool isLater = now > lastTime || now < lastTime - 1'000;
  return lastTime = isLater ? now : lastTime + 1;
}

}  // namespace game::online
