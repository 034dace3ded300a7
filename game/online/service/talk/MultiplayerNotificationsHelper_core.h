#pragma once

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// News that the server keeps for the user. It is asked for them again and again.
class MultiplayerNotificationsHelper_core {
public:
  /// The clock counts milliseconds.
  MultiplayerNotificationsHelper_core(online::Connection& connection, online::RoomClient& client, IRooms& rooms,
                                      ProfanityHelper_core& profanityHelper, std::function<int64_t()> clock);

  void Refresh();
  /// To be called often.
  void Service();

  /// The oldest first. Whether one can still go to their rooms is seen now.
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
  /// Those of the room, or all with an empty name.
  bool setNotificationsAsRead(const std::string& room);

  online::Connection& connection;
  online::RoomClient& client;
  IRooms& rooms;
  ProfanityHelper_core& profanityHelper;
  std::function<int64_t()> clock;
  std::vector<NotificationEntry> notificationsList;
  /// The first list after the sign-in has no news.
  bool notificationsListInitialized = false;
  int64_t lastOriginTime = 0;
  int64_t nextRefresh = 0;
  engine::Subscription subscriptions[2];
};

}  // namespace game
