#include "kit/online/desk/MultiplayerNotification_core.h"

#include <fmt/format.h>

#include "game/foundation/EnumNames.h"
#include "game/services/texts/NotificationTexts.h"

namespace game::online::systems {

MultiplayerNotification_core MultiplayerNotification_core::From(const OnlineNotification_core& notification) {
  const auto read = [&notification](const char* key) {
    const auto value = notification.additionalInfo.find(key);
    return value == notification.additionalInfo.end() ? std::string() : value->second;
  };
  const bool isKnown = !NameOf(notification.notificationType).empty();
  return {.title = notification.subject,
          .message = notification.message,
          .RoomDisplayName = read("n"),
          .RoomID = read("rid"),
          .PushType = isKnown ? notification.notificationType : PushNotificationType::NoType,
          .LinkedURLdefault = read("nlud"),
          .OriginTime = notification.creationTime,
          .Read = notification.inGameState == InGameNotificationState::Seen,
          .SenderDisplayName = read("isn")};
}

bool MultiplayerNotification_core::IsImportantAlert() const {
  return PushType == PushNotificationType::TimeForMoveAllmostOver || PushType == PushNotificationType::TimeOver;
}

/// The values of game::PushNotificationType are lower by one.
game::PushNotificationType MultiplayerNotification_core::Kind() const {
  return static_cast<game::PushNotificationType>(static_cast<int32_t>(PushType) - 1);
}

std::string MultiplayerNotification_core::GetLocalizedTitle() const {
  return NotificationTitle(Kind(), title);
}

std::string MultiplayerNotification_core::GetLocalizedMessage() const {
  return NotificationMessage(Kind(), message, RoomDisplayName);
}

std::string MultiplayerNotification_core::GetNotificationEntryID() const {
  return fmt::format("{}_{}", RoomID, static_cast<int32_t>(PushType));
}

}  // namespace game::online::systems
