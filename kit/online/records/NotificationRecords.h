#pragma once

#include <cstdint>
#include <map>
#include <string>

// Notifications of the game server for users. The fields are named as in the JSON.

namespace game::online::systems {

/// The kinds of notifications: the same ones as in game::PushNotificationType, whose numbers are smaller by one.
enum class PushNotificationType : int32_t {
  NoType,
  Turn,
  StartGame,
  EndGame,
  GameCanBeStarted,
  TimeForMoveAllmostOver,  // Misspelt: TimeForMoveAlmostOver.
  TimeRunning,
  TimeOver,
  InviteToRoom,
  News,
  NewExpansion,
  Sale,
  DozezNews,
  NewGameReleased,
};

enum class InGameNotificationState : int32_t { Invalid, Unseen, Seen };

struct OnlineNotification_core {
  std::string message = {};
  std::string subject = {};
  InGameNotificationState inGameState = InGameNotificationState::Invalid;
  int64_t creationTime = 0;
  PushNotificationType notificationType = PushNotificationType::NoType;
  std::map<std::string, std::string> additionalInfo = {};
  std::string notificationId = {};
};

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
