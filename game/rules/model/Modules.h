#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

/// The optional rules, as players choose them.
enum class Modules : int32_t {
  NoType,
  ShowOpponentsCards,
  AlternativeStart,
  LiveVictoryPoints,
  ForumTabelum,
  ExtraForumTiles,
  SaltGood,
  TeamPlay,
  VenusDeck,
  AlternativeBankCosts,
  FishMarket,
  FishMarketCaostal,
  FishMarketMountainside,
};

}  // namespace game
