#pragma once

#include <cstdint>

namespace game {

class ReadableGame;

/// What is special in a game, one page each.
enum class HintContent : int32_t {
  NoType,
  Map,
  Salt,
  ForumTiles,
  FishMarketCaostal,
  FishMarketMountainside,
  TeamPlay,
  VenusSolo,
};

/// The page that the player needs for the decision before him, if he hasn't read it yet.
HintContent FindUnreadPage(const ReadableGame& model, int32_t playerId);
/// Until the program ends, or for ever.
void MarkPageAsRead(const ReadableGame& model, HintContent page, bool forEver);

}  // namespace game
