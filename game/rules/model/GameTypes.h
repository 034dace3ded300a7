#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

enum class GameModeType : int32_t { Invalid, Campaign, SingleGame, Tutorial, SinglePostCampaign };

enum class TurnType : int32_t { NoType, Parallel, Series };

enum class EndGameReason : int32_t { Invalid, Houses, Cards };

enum class GroupColor : int32_t { Invalid, Red, Green, Blue };

enum class StandardColor : int32_t { Invalid, White, Black, Beige, Brown, RedWarning, Green };

}  // namespace game
