#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

/// The gods that cards are dedicated to, and what else scores.
enum class ScoringType : int32_t {
  NoType,
  Vesta,
  Jupiter,
  Saturnus,
  Mercurius,
  Mars,
  Minerva,
  Venus,
  Summary,
  Tolvarine,
  ForumTiles,
  TradingPost,
};

}  // namespace game
