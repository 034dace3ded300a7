#pragma once

#include "game/foundation/Enums.h"
#include "game/online/protocol/RoomOptions.h"
#include "kit/online/records/CustomData.h"

// What this game adds to the rooms of the layer.

namespace game::online::systems {

/// Of a seat. Nobody else in the room has the same.
struct SeatData {
  PlayerColor color = PlayerColor::Invalid;
  /// Says who plays together; -1 for the first one that is free.
  int32_t slot = -1;
};

CustomData ToCustomData(const SeatData& data);
/// Everybody reads the options of a room, and the vote on a match shows them, too.
CustomData ToCustomData(const RoomOptions& options);
/// What can't be read says nothing.
SeatData ReadSeatData(const CustomData& data);
RoomOptions ReadRoomOptions(const CustomData& data);

}  // namespace game::online::systems
