#pragma once

#include <string>

#include "game/online/protocol/RoomProperties.h"

// How much a room holds. A member gets it whole when he comes, and so does the lobby its name: nobody may make them too
// large for the others.

namespace game::online {

/// Why a room isn't created with so much; empty where it is.
std::string WhyTooLarge(const Dictionary& created);
/// The same for what a member asks for.
std::string WhyTooLarge(const RoomState& room, const RoomRequest& request);

}  // namespace game::online
