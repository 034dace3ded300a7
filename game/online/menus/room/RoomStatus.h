#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/online/desk/IRooms.h"
#include "game/online/desk/OnlineKind.h"

namespace game {

/// The key of what the players of a room wait for.
std::string_view GetRoomStatusKey(const IRooms& rooms, const RoomEntry& room, const std::vector<Seat>& seats,
                                  const OnlineKind& kind);
/// Why the owner can't start, with the names of those who still consider. Empty if he can.
std::string ExplainRefusedStart(const RoomEntry& room, const std::vector<Seat>& seats, const OnlineKind& kind);

}  // namespace game
