#pragma once

#include <string>

#include "game/foundation/Enums.h"

namespace game {

// What notifications say in the user's language. Where there is no text for it, what was sent stands.
std::string NotificationTitle(PushNotificationType type, std::string sent);
/// News of a game end with the name of its room.
std::string NotificationMessage(PushNotificationType type, std::string sent, const std::string& roomName);

}  // namespace game
