#pragma once

#include <random>
#include <string>

namespace game::online {

/// Stand for the ids of the room and of the second layer's match, and are as long as these.
inline constexpr const char* RoomId = "room--room--room--room--room--room--";
inline constexpr const char* MatchId = "match-match-match-match-match-match-";

/// Any request, packed, with values of which many mean something to the server.
std::string RandomRequest(std::mt19937& random);

/// The text of a move that is not quite this one.
std::string WithFault(const std::string& move, int32_t fault);

}  // namespace game::online
