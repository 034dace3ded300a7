#pragma once

#include <random>
#include <string>

namespace game::online {

/// Placeholders for the ids of a room of the game and of a match, which is a room of the code in kit/. They are as long
/// as real ids.
inline constexpr const char* RoomId = "room--room--room--room--room--room--";
inline constexpr const char* MatchId = "match-match-match-match-match-match-";

/// A packed random request. Many of its values are meaningful to the server.
std::string RandomRequest(std::mt19937& random);

/// Returns the text of a move with a small fault. The number chooses the fault.
std::string WithFault(const std::string& move, int32_t fault);

}  // namespace game::online
