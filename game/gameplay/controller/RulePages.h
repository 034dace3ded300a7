#pragma once

#include <cstdint>

namespace game {

class ReadableGame;

/// Pages that explain special rules of a game.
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

/// The page that the player should read before his present decision. NoType if there is none or if he has read it.
HintContent FindUnreadPage(const ReadableGame& model, int32_t playerId);
/// Marks a page as read: until the program ends, or for ever.
void MarkPageAsRead(const ReadableGame& model, HintContent page, bool forEver);

}  // namespace game
