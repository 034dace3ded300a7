#pragma once

#include <vector>

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/GameStart.h"

// Reads the seats of a room from its properties, and returns the properties to be written when seats change.

namespace game {

/// The number of seats in a room, for people and AI players.
int32_t PlacesIn(const online::RoomState& room);
/// The occupied seats: first people by their numbers, then AI players in the order in which they were added.
/// `localActor` is the number of the user at this device.
std::vector<Seat> SeatsOf(const online::RoomState& room, int32_t localActor = 0);
/// An actor's id in the game, also if an AI player has taken his seat; -1 if he has none.
int32_t PlayerInGameIdOf(const online::RoomState& room, int32_t actor);
RoomSettings SettingsOf(const online::RoomState& room);
/// Why no game could ever start with the options of this room; empty if one can.
std::string WhyNoGameFits(const online::RoomState& room);

/// What is wrong with the seats of a room; empty if they are valid. Each player may have one slot and one colour, and
/// there may be no more players than seats.
std::string WhatIsWrongWithSeats(const online::RoomState& room);

/// Whether the seat belongs to a guest who is away or not ready, so that the game can't start. The owner of the room
/// may free such a seat.
bool IsAwaitedGuest(const Seat& seat);

/// The number for the next AI player (Seat::ActorID): the lowest free one.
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
