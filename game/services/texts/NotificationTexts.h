#pragma once

#include <string>

#include "game/foundation/Enums.h"

namespace game {

// The texts of notifications in the user's language. For a type that has none, the result is `sent`, the text that came
// with the notification.
std::string NotificationTitle(PushNotificationType type, std::string sent);
/// The message of a notification. If the notification is about a game, the message ends with the name of the room.
std::string NotificationMessage(PushNotificationType type, std::string sent, const std::string& roomName);

}  // namespace game
