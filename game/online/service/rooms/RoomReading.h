#pragma once

#include <vector>

#include "game/online/desk/IRooms.h"
#include "game/online/protocol/RoomMessages.h"

// What a room's properties say, as plain records.

namespace game {

/// From the lobby, or from the room that one is in.
RoomEntry SetupFromPhotonRoomInfo(const online::LobbyRoom& room);
online::LobbyRoom ToLobbyRoom(const online::RoomState& room);
/// From the lists of rooms that the server keeps for its users.
RoomEntry SetupFromKeyValuePairWebResponse(const std::string& key, const online::Value& value);

}  // namespace game
