#pragma once

#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/GameStart.h"

// Who sits in a room, as its properties say it, and what is written there of seats.

namespace game {

/// For players of all kinds.
int32_t PlacesIn(const online::RoomState& room);
/// People first, by their numbers, then the AI players in the order in which they were added.
std::vector<Seat> SeatsOf(const online::RoomState& room, int32_t localActor = 0);
/// Also of somebody whose seat an AI player has taken; -1 without one.
int32_t PlayerInGameIdOf(const online::RoomState& room, int32_t actor);
RoomSettings SettingsOf(const online::RoomState& room);
/// Why no game can ever start in a room that is made so; empty where one can.
std::string WhyNoGameFits(const online::RoomState& room);

/// Why nobody can sit like this; empty where all is well. Each has one place and one colour at most, and no more sit
/// there than there are places.
std::string WhatIsWrongWithSeats(const online::RoomState& room);

/// Whether a guest who is away or not ready keeps the game from starting. The owner of the room may free the seat.
bool IsAwaitedGuest(const Seat& seat);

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

}  // namespace game
