#pragma once

#include <vector>

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"

// The properties of a new room, and the request that notifies one of a room's members.

namespace game {

online::Dictionary PropertiesOfCreation(const NewRoom& room);

bool SendNotificationToPlayerInRoom(online::RoomClient& client, int32_t actor, PushNotificationType type);

}  // namespace game
