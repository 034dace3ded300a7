#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/rules/model/ActionInfo.h"

namespace game {

/// Real moves have about 1,000 signs.
inline constexpr size_t LongestMove = 25'000;

/// The text in which a move travels through a room: Base64 of its objects.
std::string MoveInfoToString(const MoveInfo& move);

/// The move in this text; none where it holds anything but what players may answer, or more than any turn needs.
std::optional<MoveInfo> StringToMoveInfo(std::string_view text);

}  // namespace game
