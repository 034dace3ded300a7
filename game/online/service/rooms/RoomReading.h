#pragma once

#include <vector>

#include "game/online/desk/IRooms.h"
#include "game/online/protocol/RoomMessages.h"

// What a room's properties say, as plain records.

namespace game {

/// For players of all kinds.
int32_t PlacesIn(const online::RoomState& room);
/// People first, by their numbers, then the AI players in the order in which they were added.
std::vector<Seat> SeatsOf(const online::RoomState& room, int32_t localActor);
/// Also of somebody whose seat an AI player has taken; -1 without one.
int32_t PlayerInGameIdOf(const online::RoomState& room, int32_t actor);

/// From the lobby, or from the room that one is in.
RoomEntry SetupFromPhotonRoomInfo(const online::LobbyRoom& room);
online::LobbyRoom ToLobbyRoom(const online::RoomState& room);
/// From the lists of rooms that the server keeps for its users.
RoomEntry SetupFromKeyValuePairWebResponse(const std::string& key, const online::Value& value);

}  // namespace game
