#pragma once

#include <span>

#include "game/online/protocol/Value.h"
#include "game/online/roomgame/MoveOrder.h"
#include "game/online/roomgame/Seat.h"

namespace game {

/// Whose turn it is, and who comes next; in the end, who has won.
online::Dictionary PropertiesOfTurn(const ReadableGame& game, std::span<const Seat> seats, int64_t lastMoveTimestamp);

/// What a room keeps of its game: the game itself, and what lists show of it.
online::Dictionary GetCustomPropertiesForSavedGameInRoom(const ReadableGame& game, std::span<const Seat> seats,
                                                         int64_t lastMoveTimestamp);

}  // namespace game
