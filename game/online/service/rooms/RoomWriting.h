#pragma once

#include <vector>

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"

// What is written into a room's properties, set by set.

namespace game {

online::Dictionary PropertiesOfCreation(const NewRoom& room, int64_t now);
/// Which of them the lobby shows.
std::vector<std::string> ListedKeysOf(const online::Dictionary& properties);

/// The next free number for an AI player's seat.
int32_t NextAIActorID(const online::RoomState& room);
/// All that a room holds of an AI player's seat.
online::Dictionary PropertiesOfAISeat(const Seat& seat);
online::Dictionary PropertiesOfNewAISeat(const online::RoomState& room, const Seat& seat);
online::Dictionary PropertiesOfDeletedAISeat(const online::RoomState& room, const Seat& seat);
/// An AI player takes over from a person.
online::Dictionary PropertiesOfConversion(const online::RoomState& room, const Seat& seat);

/// Who plays whom, and nobody is ready any more.
online::Dictionary PropertiesOfStart(const online::RoomState& room, const std::vector<Seat>& players);

bool SendNotificationToPlayerInRoom(online::RoomClient& client, int32_t actor, PushNotificationType type);

}  // namespace game
