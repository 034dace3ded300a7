#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

enum class GameModeType : int32_t { Invalid, Campaign, SingleGame, Tutorial, SinglePostCampaign };

enum class TurnType : int32_t { NoType, Parallel, Series };

enum class EndGameReason : int32_t { Invalid, Houses, Cards };

enum class GroupColor : int32_t { Invalid, Red, Green, Blue };

enum class StandardColor : int32_t { Invalid, White, Black, Beige, Brown, RedWarning, Green };

}  // namespace game
