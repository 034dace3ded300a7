#pragma once

#include <vector>

#include "game/foundation/Enums.h"
#include "kit/online/records/NotificationRecords.h"

namespace game::online::systems {

/// A notification as windows show it.
struct MultiplayerNotification_core {
  // What came with it.
  std::string title = {};
  std::string message = {};
  std::string RoomDisplayName = {};
  std::string RoomID = {};
  PushNotificationType PushType = PushNotificationType::NoType;
  std::string LinkedURLdefault = {};
  int64_t OriginTime = 0;
  bool Read = false;
  /// Who invites.
  std::string SenderDisplayName = {};

  static MultiplayerNotification_core From(const OnlineNotification_core& notification);

  /// Time runs out, or has.
  bool IsImportantAlert() const;
  /// As the program counts them.
  game::PushNotificationType Kind() const;
  // In the user's language.
  std::string GetLocalizedTitle() const;
  std::string GetLocalizedMessage() const;
  /// One for each room and kind.
  std::string GetNotificationEntryID() const;
};

inline std::vector<std::string*> UserTexts(MultiplayerNotification_core& notification) {
  return {&notification.RoomDisplayName};
}

}  // namespace game::online::systems
