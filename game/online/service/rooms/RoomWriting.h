#pragma once

#include <vector>

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"

// What is written into a room's properties, set by set.

namespace game {

online::Dictionary PropertiesOfCreation(const NewRoom& room);

bool SendNotificationToPlayerInRoom(online::RoomClient& client, int32_t actor, PushNotificationType type);

}  // namespace game
