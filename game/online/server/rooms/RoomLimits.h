#pragma once

#include <string>

#include "game/online/protocol/RoomProperties.h"

// How much a room holds. A member gets it whole when he comes, and so does the lobby its name: nobody may make them too
// large for the others.

namespace game::online {

/// Of a room, and of whatever else tells one from others in the lobby.
constexpr size_t LongestName = 256;

/// Why a room isn't created with so much; empty where it is.
std::string WhyTooLarge(const Dictionary& created, const std::vector<std::string>& listedKeys);
/// The same for what a member asks for. Whether its saved game is sound takes longer: see IsSound.
std::string WhyTooLarge(const RoomState& room, int32_t author, const RoomRequest& request);

/// The saved game that a request brings; null without one.
const Bytes* SavedGameIn(const RoomRequest& request);
/// Whoever comes later plays on from it.
bool IsSound(const Bytes& savedGame);

}  // namespace game::online
