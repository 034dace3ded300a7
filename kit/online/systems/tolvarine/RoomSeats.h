#pragma once

#include <vector>

#include "game/online/roomgame/GameStart.h"
#include "kit/online/records/Match.h"

namespace game::online::systems {

/// The room's actors as the Seats that `game/online/roomgame` works with. A user who has left for good is already given
/// as the AI player that takes his seat.
std::vector<Seat> SeatsOf(const Match& match, const std::string& localUserId);
RoomSettings SettingsOf(const Match& match);

}  // namespace game::online::systems
