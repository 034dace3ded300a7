#pragma once

#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/GameStart.h"

// Functions that read the seats of a room from its properties, and functions that return the properties to be written
// when seats change.

namespace game {

/// The number of seats in a room, for people and AI players.
int32_t PlacesIn(const online::RoomState& room);
/// The occupied seats: first people by their numbers, then AI players in the order in which they were added.
/// `localActor` is the number of the user at this device.
std::vector<Seat> SeatsOf(const online::RoomState& room, int32_t localActor = 0);
/// Returns the id in the game that a member of the room has, also if an AI player has taken his seat; -1 if he has
/// none. `actor` is the member's number in the room.
int32_t PlayerInGameIdOf(const online::RoomState& room, int32_t actor);
RoomSettings SettingsOf(const online::RoomState& room);
/// Returns why no game could ever start with the options of this room; empty if a game can start.
std::string WhyNoGameFits(const online::RoomState& room);

/// Returns what is wrong with the seats of a room; empty if they are valid. Each player may have only one slot and one
/// colour, and there may be no more players than seats.
std::string WhatIsWrongWithSeats(const online::RoomState& room);

/// Returns the number for the next AI player (Seat::ActorID). It is one more than that of the last AI player in the
/// list, or the lowest free one if that isn't free.
int32_t NextAIActorID(const online::RoomState& room);
/// The properties that describe an AI player's seat.
online::Dictionary PropertiesOfAISeat(const Seat& seat);
online::Dictionary PropertiesOfNewAISeat(const online::RoomState& room, const Seat& seat);
online::Dictionary PropertiesOfDeletedAISeat(const online::RoomState& room, const Seat& seat);
/// The properties to be written when an AI player takes a person's seat.
online::Dictionary PropertiesOfConversion(const online::RoomState& room, const Seat& seat);
/// The properties to be written when a game starts: each player gets his id in the game, and is no longer ready.
online::Dictionary PropertiesOfStart(const online::RoomState& room, const std::vector<Seat>& players);

}  // namespace game
