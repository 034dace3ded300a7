#pragma once

#include <vector>

#include "game/online/desk/IRooms.h"
#include "game/online/protocol/RoomMessages.h"

// Converts rooms, as the server sends them, into the records of online windows.

namespace game {

/// Converts a room of the lobby's list. For the room in which the user is, the caller passes the result of ToLobbyRoom.
RoomEntry SetupFromPhotonRoomInfo(const online::LobbyRoom& room);
online::LobbyRoom ToLobbyRoom(const online::RoomState& room);
/// Converts an entry of the lists that the server returns for calls such as "GetGameList". `key` is the room's id.
RoomEntry SetupFromKeyValuePairWebResponse(const std::string& key, const online::Value& value);

}  // namespace game
