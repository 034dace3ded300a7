#pragma once

#include <string>

#include "game/online/protocol/RoomProperties.h"

// Limits for the size of a room. Each member gets the whole room on joining, and the lobby gets its name, so nobody may
// make them too large.

namespace game::online {

/// Returns why a room with these properties is too large; empty if it isn't.
std::string WhyTooLarge(const Dictionary& created);
/// Returns why the changes of a member are too large for the room; empty if they aren't.
std::string WhyTooLarge(const RoomState& room, const RoomRequest& request);

}  // namespace game::online
