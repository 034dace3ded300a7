#pragma once

#include "game/foundation/Enums.h"
#include "game/online/protocol/Value.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

struct Notification {
  std::string UserId;
  std::string Room;
  PushNotificationType Kind = PushNotificationType::NoType;
  /// Milliseconds since 1970.
  int64_t Time = 0;
  bool Seen = false;
  /// What its reader gets beside these: the room's name, who sent it.
  Dictionary Content;
};

/// Replaces an older one of the same room and kind.
Statement AddNotification(const Notification& notification);
Statement FindNotificationsOf(const std::string& userId);
std::vector<Notification> NotificationsOf(const Rows& rows);

}  // namespace game::online
