#include "game/online/server/notifications/NotificationTable.h"

#include "game/online/server/storage/PackedCells.h"

namespace game::online {

namespace {

constexpr const char* Add =
    "INSERT INTO notifications (account, room, kind, time, seen, content) SELECT id, $2, $3, $4, 0, $5 "
    "FROM accounts WHERE id = $1 ON CONFLICT (account, room, kind) DO UPDATE SET "
    "time = excluded.time, seen = 0, content = excluded.content";
constexpr const char* FindAll =
    "SELECT account, room, kind, time, seen, content FROM notifications WHERE account = $1 ORDER BY time";

}  // namespace

Statement AddNotification(const Notification& notification) {
  const auto kind = static_cast<int64_t>(notification.Kind);
  return {Add, {notification.UserId, notification.Room, kind, notification.Time, Packed(notification.Content)}};
}

Statement FindNotificationsOf(const std::string& userId) {
  return {FindAll, {userId}};
}

std::vector<Notification> NotificationsOf(const Rows& rows) {
  std::vector<Notification> notifications;
  for (const auto& row : rows) {
    notifications.push_back({.UserId = std::get<std::string>(row[0]),
                             .Room = std::get<std::string>(row[1]),
                             .Kind = static_cast<PushNotificationType>(std::get<int64_t>(row[2])),
                             .Time = std::get<int64_t>(row[3]),
                             .Seen = std::get<int64_t>(row[4]) != 0,
                             .Content = Unpacked<Dictionary>(row[5])});
  }
  return notifications;
}

}  // namespace game::online
