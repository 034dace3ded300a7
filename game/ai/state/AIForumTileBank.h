#pragma once

#include <array>
#include <vector>

#include "game/ai/state/AIForumTile.h"
#include "game/ai/state/AIGameRules.h"
#include "game/rules/forum/ForumTilesSystem.h"

namespace game::ai {

/// The forum tiles on offer. There are none in a game without the forum.
class AIForumTileBank {
public:
  AIForumTileBank(const ReadableGame& gameModel, const AIGameRules& rules);

  void CopySomeOfTheElements(const AIForumTileBank& from) {
    showenTiles = from.showenTiles;
    pivot = from.pivot;
  }
  /// The most valuable tile that the player may take after returning this number of discarded cards to his hand. Its
  /// type is NoType if there is none.
  AIForumTile GetBestForumTileToBuy(int32_t turnToEnd, int32_t cardsOnDiscard) const;
  void RemoveForumTileFromBank(ForumTileType tileType);

private:
  static constexpr int32_t PlacesCount = ForumTilesSystem::RevealedCount;
  ForumTileType tileAt(int32_t place) const;

  const AIGameRules* rules;
  std::vector<ForumTileType> sortedTilesArray;
  /// Indexes in sortedTilesArray of the tiles on offer.
  std::array<int32_t, PlacesCount> showenTiles{0, 1, 2, 3};
  int32_t pivot = PlacesCount;
};

}  // namespace game::ai
