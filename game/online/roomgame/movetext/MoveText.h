#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/rules/model/ActionInfo.h"

namespace game {

/// The highest number of characters in the text of a move. A typical turn has 5,000 characters, a very long one 12,000.
inline constexpr size_t LongestMove = 25'000;

/// Writes a move as a text, which is sent to the other members of a room. The text holds the move's objects in the
/// format of ObjectGraph.h, as Base64.
std::string MoveInfoToString(const MoveInfo& move);

/// Reads a move from its text. Returns nullopt if the text is invalid, is longer than LongestMove, or contains anything
/// but the answers of players.
std::optional<MoveInfo> StringToMoveInfo(std::string_view text);

}  // namespace game
