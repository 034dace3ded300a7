#pragma once

#include <random>
#include <string>

namespace game::online {

/// Stand for the ids of the room and of the second layer's match, and are as long as these.
inline constexpr const char* RoomId = "room--room--room--room--room--room--";
inline constexpr const char* MatchId = "match-match-match-match-match-match-";

/// A packed random request. Many of its values are meaningful to the server.
std::string RandomRequest(std::mt19937& random);

/// Returns the text of a move with a small fault. The number chooses the fault.
std::string WithFault(const std::string& move, int32_t fault);

}  // namespace game::online
