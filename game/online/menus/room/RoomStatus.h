#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/online/desk/IRooms.h"
#include "game/online/desk/OnlineKind.h"

namespace game {

/// The key of the text that says what the players of a room wait for.
std::string_view GetRoomStatusKey(const IRooms& rooms, const RoomEntry& room, const std::vector<Seat>& seats,
                                  const OnlineKind& kind);
/// The text that tells the owner why the game can't start, with the names of all players who aren't ready; empty if the
/// game can start.
std::string ExplainRefusedStart(const RoomEntry& room, const std::vector<Seat>& seats, const OnlineKind& kind);

}  // namespace game
