#pragma once

#include <array>
#include <vector>

#include "game/ai/state/AIForumTile.h"
#include "game/ai/state/AIGameRules.h"
#include "game/rules/forum/ForumTilesSystem.h"

namespace game::ai {

/// The forum tiles on offer. A game without the forum has none.
class AIForumTileBank {
public:
  AIForumTileBank(const ReadableGame& gameModel, const AIGameRules& rules);

  void CopySomeOfTheElements(const AIForumTileBank& from) {
    showenTiles = from.showenTiles;
    pivot = from.pivot;
  }
  /// The best tile that so many cards, taken back, pay for; the tile of no type where there is none.
  AIForumTile GetBestForumTileToBuy(int32_t turnToEnd, int32_t cardsOnDiscard) const;
  void RemoveForumTileFromBank(ForumTileType tileType);

private:
  static constexpr int32_t PlacesCount = ForumTilesSystem::RevealedCount;
  ForumTileType tileAt(int32_t place) const;

  const AIGameRules* rules;
  std::vector<ForumTileType> sortedTilesArray;
  /// Positions in the sorted tiles.
  std::array<int32_t, PlacesCount> showenTiles{0, 1, 2, 3};
  int32_t pivot = PlacesCount;
};

}  // namespace game::ai
