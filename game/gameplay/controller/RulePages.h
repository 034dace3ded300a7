#pragma once

#include <cstdint>
#include <vector>

namespace game {

class ReadableGame;

/// Pages that explain special rules of the game that is being played. They are shown before the first move.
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

/// The pages about the special rules of this game, in their order. Pages that the player doesn't want to see again are
/// left out.
std::vector<HintContent> FindRulePages(const ReadableGame& model);
/// Hides a page in this game and in all later games.
void HideRulePageForEver(const ReadableGame& model, HintContent page);

}  // namespace game
