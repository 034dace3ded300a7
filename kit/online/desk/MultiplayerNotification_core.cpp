#include "kit/online/desk/MultiplayerNotification_core.h"

#include <fmt/format.h>

#include "game/services/texts/NotificationTexts.h"

namespace game::online::systems {

MultiplayerNotification_core MultiplayerNotification_core::From(const OnlineNotification_core& notification) {
  const auto read = [&notification](const char* key) {
    const auto value = notification.additionalInfo.find(key);
    return value == notification.additionalInfo.end() ? std::string() : value->second;
  };
  return {.title = notification.subject,
          .message = notification.message,
          .RoomDisplayName = read("n"),
          .RoomID = read("rid"),
          .PushType = KindOf(notification.notificationType),
          .LinkedURLdefault = read("nlud"),
          .OriginTime = notification.creationTime,
          .Read = notification.inGameState == InGameNotificationState::Seen,
          .SenderDisplayName = read("isn")};
}

bool MultiplayerNotification_core::IsImportantAlert() const {
  return PushType == PushNotificationType::TimeForMoveAllmostOver || PushType == PushNotificationType::TimeOver;
}

std::string MultiplayerNotification_core::GetLocalizedTitle() const {
  return NotificationTitle(PushType, title);
}

std::string MultiplayerNotification_core::GetLocalizedMessage() const {
  return NotificationMessage(PushType, message, RoomDisplayName);
}

std::string MultiplayerNotification_core::GetNotificationEntryID() const {
  return fmt::format("{}_{}", RoomID, NumberOf(PushType));
}

}  // namespace game::online::systems
