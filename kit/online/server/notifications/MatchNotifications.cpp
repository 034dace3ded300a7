/*
 * Adds two procedures to the office: one answers with the caller's notifications as JSON, the
 * other marks some of them as seen. Clients name a notification by the id that idOf() builds, and
 * setSeenStatement() takes the same id apart to find the row. So the two functions have to change
 * together.
 */
#include "kit/online/server/notifications/MatchNotifications.h"

#include <fmt/format.h>

#include <charconv>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/NotificationRecords.h"
#include "kit/online/records/ServerConsts.h"

// Notifications of the server, in the form of the second layer of online play. Clients of this layer never update a
// notification that they already have. So the id contains the time, and a newer notification for the same room has a
// new id.

namespace game::online::systems {

namespace {

// Time, kind and room are the parts of the id; the account comes from the caller.
constexpr const char* SetSeen =
    "UPDATE notifications SET seen = 1 WHERE account = $1 AND time = $2 AND kind = $3 AND room = $4";
constexpr size_t MostAtOnce = 500;

// Time 1234, kind 2 and room "abc" give "000000000001234_2_abc". Thanks to the leading zeros, the
// order of the ids as text is the order of their times.
std::string idOf(const Notification& notification) {
  return fmt::format("{:015}_{}_{}", notification.Time, static_cast<int32_t>(notification.Kind), notification.Room);
}

/// Marks the notification with this id as seen; nullopt if the text isn't an id.
std::optional<Statement> setSeenStatement(const std::string& userId, const std::string& id) {
  int64_t time = 0;
  int64_t kind = 0;
  const auto* const end = id.data() + id.size();
  const auto* next = std::from_chars(id.data(), end, time).ptr;
  // The end is checked before the character is read, because the number may reach to the end of
  // the text.
  if (next == end || *next != '_') return {};
  next = std::from_chars(next + 1, end, kind).ptr;
  if (next == end || *next != '_') return {};
  // All that follows the second underscore is the room, so its id may contain underscores itself.
  // As the user isn't part of the id, nobody can mark the notifications of others.
  return Statement{SetSeen, {userId, time, kind, std::string(next + 1, end)}};
}

OnlineNotification_core recordOf(const Notification& notification) {
  OnlineNotification_core record;
  record.inGameState = notification.Seen ? InGameNotificationState::Seen : InGameNotificationState::Unseen;
  record.creationTime = notification.Time;
  record.notificationType = NumberOf(notification.Kind);
  // The content is copied before the room is set, so the room of the notification wins if the
  // content has the same key.
  for (const auto& [key, value] : notification.Content) {
    record.additionalInfo[std::string(key)] = value.As<std::string>();
  }
  record.additionalInfo[std::string(MultiplayerConsts_core::RoomIdKey)] = notification.Room;
  record.notificationId = idOf(notification);
  return record;
}

}  // namespace

void AddMatchNotifications(Office office) {
  office.Procedures[std::string(ServerMethodsNames::GetNotifications)] = [office](Caller& caller, const std::string&,
                                                                                  const Reply<std::string>& reply) {
    office.Storage.Read(FindNotificationsOf(caller.UserId), [reply](const Rows& rows) {
      std::map<std::string, OnlineNotification_core> records;
      for (const auto& notification : NotificationsOf(rows)) records[idOf(notification)] = recordOf(notification);
      reply(ToJson(records));
    });
  };
  office.Procedures[std::string(ServerMethodsNames::MarkNotificationsAsSeen)] =
      [office](Caller& caller, const std::string& payload, const Reply<std::string>& reply) {
        // The list is JSON within JSON: the payload has a text field that holds the ids as a list
        // of its own. Both have to be readable.
        const auto request = FromJson<NotificationsToMarkRPCData>(payload);
        const auto ids = request ? FromJson<std::vector<std::string>>(request->notifications_to_mark) : std::nullopt;
        // A list that is too long is turned down as a whole, with an ordinary response that says
        // false.
        if (!ids || ids->size() > MostAtOnce) return reply(ToJson(BasicRPCResponse_core{false}));
        std::vector<Statement> write;
        for (const auto& id : *ids) {
          // Texts that aren't ids are skipped, and the others are still marked. The response then
          // depends only on the write.
          if (auto statement = setSeenStatement(caller.UserId, id)) write.push_back(std::move(*statement));
        }
        office.Storage.Write(std::move(write), [reply](WriteResult result) {
          reply(ToJson(BasicRPCResponse_core{result == WriteResult::Written}));
        });
      };
}

}  // namespace game::online::systems
