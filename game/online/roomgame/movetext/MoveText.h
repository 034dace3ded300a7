#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/rules/model/ActionInfo.h"

namespace game {

/// The longest text that is accepted as a move, in characters. A typical turn has 5,000, a very long one 12,000.
inline constexpr size_t LongestMove = 25'000;

/// Writes a move as a text for the room: its objects (see ObjectGraph.h) as Base64.
std::string MoveInfoToString(const MoveInfo& move);

/// Reads a move from its text. Returns nullopt if the text is invalid, contains anything but the answers of players, or
/// is longer than any turn needs.
std::optional<MoveInfo> StringToMoveInfo(std::string_view text);

}  // namespace game
