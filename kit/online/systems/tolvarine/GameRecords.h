#pragma once

#include "game/foundation/Enums.h"
#include "game/online/protocol/RoomOptions.h"
#include "kit/online/records/CustomData.h"

// The data that this game adds to rooms and seats of the second layer of online play.

namespace game::online::systems {

/// The game's data of a seat. No two seats of a room have the same colour or slot.
struct SeatData {
  PlayerColor color = PlayerColor::Invalid;
  /// The place among the seats, which decides who are partners; -1 for the first free one.
  int32_t slot = -1;
};

CustomData ToCustomData(const SeatData& data);
/// Converts the options of a room to the data that everybody sees: in the lobby, and in the vote on a matchmaker's
/// match.
CustomData ToCustomData(const RoomOptions& options);
/// These functions read the game's data of a seat or a room. If the data can't be read, the result has default values.
SeatData ReadSeatData(const CustomData& data);
RoomOptions ReadRoomOptions(const CustomData& data);

}  // namespace game::online::systems
