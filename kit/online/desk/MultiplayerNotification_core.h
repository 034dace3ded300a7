#pragma once

#include <vector>

#include "kit/online/records/NotificationRecords.h"

namespace game::online::systems {

/// A notification as windows show it.
struct MultiplayerNotification_core {
  // These values come from the server.
  std::string title = {};
  std::string message = {};
  std::string RoomDisplayName = {};
  std::string RoomID = {};
  PushNotificationType PushType = PushNotificationType::NoType;
  std::string LinkedURLdefault = {};
  int64_t OriginTime = 0;
  bool Read = false;
  /// The display name of the user who invites.
  std::string SenderDisplayName = {};

  static MultiplayerNotification_core From(const OnlineNotification_core& notification);

  /// Whether the notification says that the time for a move is running out or is over.
  bool IsImportantAlert() const;
  std::string GetLocalizedTitle() const;
  std::string GetLocalizedMessage() const;
  /// An id that all notifications of one kind about one room share.
  std::string GetNotificationEntryID() const;
};

inline std::vector<std::string*> UserTexts(MultiplayerNotification_core& notification) {
  return {&notification.RoomDisplayName};
}

}  // namespace game::online::systems
