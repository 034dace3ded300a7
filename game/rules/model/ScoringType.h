#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

/// The gods to whom cards are dedicated, and the other sources of points.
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
