#pragma once

#include "game/foundation/Enums.h"
#include "kit/online/records/CustomData.h"

// What this game adds to the rooms of the layer.

namespace game::online::systems {

/// Of a seat. Nobody else in the room has the same.
struct SeatData {
  PlayerColor color = PlayerColor::Invalid;
  /// Says who plays together; -1 for the first one that is free.
  int32_t slot = -1;
};

/// Of a room, for everybody. The vote on a match shows it, too.
struct GameData {
  MapName map = MapName::Invalid;
  /// A RulesDataContainer, packed.
  int64_t rules = 0;
};

CustomData ToCustomData(const SeatData& data);
CustomData ToCustomData(const GameData& data);
/// What can't be read says nothing.
SeatData ReadSeatData(const CustomData& data);
GameData ReadGameData(const CustomData& data);

}  // namespace game::online::systems
