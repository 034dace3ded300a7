#pragma once

#include <cstdint>

namespace game {

class ReadableGame;

/// Pages that explain special rules of the game that is being played. They are shown when the player first needs them.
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

/// The page that the player should read before his current decision. NoType if there is none, or if he has already read
/// the page.
HintContent FindUnreadPage(const ReadableGame& model, int32_t playerId);
/// Marks a page as read, so that it isn't shown again: for ever, or until the program ends.
void MarkPageAsRead(const ReadableGame& model, HintContent page, bool forEver);

}  // namespace game
