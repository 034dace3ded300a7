#pragma once

#include <span>

#include "game/online/protocol/Value.h"
#include "game/online/roomgame/Seat.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Returns the properties of a room that describe its game: whose turn it is, who comes next and, in the end, who has
/// won. Lists and notifications use them, so that they needn't load the game. `now` is stored as the time of the last
/// move, in milliseconds since 1970.
online::Dictionary PropertiesOfTurn(const ReadableGame& game, std::span<const Seat> seats, int64_t now);

}  // namespace game
