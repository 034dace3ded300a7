#pragma once

#include <cstdint>
#include <map>
#include <string>

// What the game server notifies users of. The names of the fields are those of the JSON.

namespace game::online::systems {

enum class PushNotificationType : int32_t {
  NoType,
  Turn,
  StartGame,
  EndGame,
  GameCanBeStarted,
  TimeForMoveAllmostOver,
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

/// Its text alone.
struct NotificationMessage_core {
  std::string subject = {};
  std::string content = {};
};

/// What a procedure has done.
struct BasicRPCResponse_core {
  bool Success = false;
  std::string Message = {};
};

/// A JSON array of ids, as a text.
struct NotificationsToMarkRPCData {
  std::string notifications_to_mark = {};
};

}  // namespace game::online::systems
