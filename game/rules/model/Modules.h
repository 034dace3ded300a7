#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

/// The optional rule modules, as menus offer them.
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
