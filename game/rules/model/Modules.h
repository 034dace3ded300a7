#pragma once

#include <cstdint>

// Numbers and names of these members must not change, since saved games, online rooms and keys of texts contain them.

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
