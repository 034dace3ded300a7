#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"

// Notifications of the game server for users. The fields are named as in the JSON.

namespace game::online::systems {

enum class InGameNotificationState : int32_t { Invalid, Unseen, Seen };

struct OnlineNotification_core {
  std::string message = {};
  std::string subject = {};
  InGameNotificationState inGameState = InGameNotificationState::Invalid;
  int64_t creationTime = 0;
  /// The kind, as the game server numbers it (see NumberOf). 0 means none.
  int32_t notificationType = 0;
  std::map<std::string, std::string> additionalInfo = {};
  std::string notificationId = {};
};

/// The game server's number of a kind: one more than in the program.
constexpr int32_t NumberOf(PushNotificationType kind) {
  return static_cast<int32_t>(kind) + 1;
}
/// The kind that has this number at the game server. NoType if there is none.
inline PushNotificationType KindOf(int32_t number) {
  const auto kind = static_cast<PushNotificationType>(number - 1);
  return NameOf(kind).empty() ? PushNotificationType::NoType : kind;
}

/// The texts of a notification.
struct NotificationMessage_core {
  std::string subject = {};
  std::string content = {};
};

/// The answer of server procedures that return no data.
struct BasicRPCResponse_core {
  bool Success = false;
  std::string Message = {};
};

/// The ids of the notifications, as the text of a JSON array.
struct NotificationsToMarkRPCData {
  std::string notifications_to_mark = {};
};

}  // namespace game::online::systems
