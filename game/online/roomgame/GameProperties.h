#pragma once

#include <span>

#include "game/online/protocol/Value.h"
#include "game/online/roomgame/Seat.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// What lists, news and members read of a game without opening it: whose turn it is, and who comes next; in the end,
/// who has won. The time is that of the last move.
online::Dictionary PropertiesOfTurn(const ReadableGame& game, std::span<const Seat> seats, int64_t now);

/// The same with the game itself.
online::Dictionary GetCustomPropertiesForSavedGameInRoom(const ReadableGame& game, std::span<const Seat> seats,
                                                         int64_t now);

}  // namespace game
