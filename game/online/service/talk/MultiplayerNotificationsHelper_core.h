#pragma once

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The notifications that the server stores for the user. They are requested at regular intervals.
class MultiplayerNotificationsHelper_core {
public:
  /// `clock` returns the present time in milliseconds.
  MultiplayerNotificationsHelper_core(online::Connection& connection, online::RoomClient& client, IRooms& rooms,
                                      ProfanityHelper_core& profanityHelper, std::function<int64_t()> clock);

  void Refresh();
  /// Requests the notifications again at regular intervals. To be called in each frame.
  void Service();

  /// All notifications, the oldest first. RoomExists says whether the room is in the present lists of rooms.
  std::vector<NotificationEntry> GetNotifications() const;
  bool IsAnyNotificationNotRead() const;
  bool MarkAllUnreadNotificationsAsRead();
  bool MarkCurrentRoomUnreadNotificationsAsRead();
  bool MarkRoomAsRead(const std::string& room) { return !room.empty() && setNotificationsAsRead(room); }

  engine::Event<void(const NotificationEntry& notification)> OnNewNotificationRecived;
  engine::Event<void()> OnNotificationListRefreshed;

private:
  void take(const online::Dictionary& answer);
  void replace(std::vector<NotificationEntry> list);
  /// Marks the notifications of a room as read; with an empty name, all of them.
  bool setNotificationsAsRead(const std::string& room);

  online::Connection& connection;
  online::RoomClient& client;
  IRooms& rooms;
  ProfanityHelper_core& profanityHelper;
  std::function<int64_t()> clock;
  std::vector<NotificationEntry> notificationsList;
  /// Whether a list has arrived since the sign-in. OnNewNotificationRecived isn't raised for the first list.
  bool notificationsListInitialized = false;
  int64_t lastOriginTime = 0;
  int64_t nextRefresh = 0;
  engine::Subscription subscriptions[2];
};

}  // namespace game
