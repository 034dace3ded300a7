#include "game/ai/state/AIForumTileBank.h"

#include <algorithm>

#include "game/rules/forum/ForumTilesSystem.h"

namespace game::ai {

AIForumTileBank::AIForumTileBank(const ReadableGame& gameModel, const AIGameRules& rules) : rules(&rules) {
  if (!rules.ForumTileEnabled()) return;
  auto tiles = gameModel.GetSystem<ForumTilesSystem>().GetAllForumTilesDataInBank(false);
  std::ranges::sort(tiles, {}, &TileInForumData::Index);
  for (const TileInForumData& tile : tiles) {
    sortedTilesArray.push_back(gameModel.GetComponentData<ForumTile>(tile.ForumEntity).ForumTileType);
  }
}

ForumTileType AIForumTileBank::tileAt(int32_t place) const {
  const auto tile = static_cast<size_t>(showenTiles[place]);
  return tile < sortedTilesArray.size() ? sortedTilesArray[tile] : ForumTileType::NoType;
}

AIForumTile AIForumTileBank::GetBestForumTileToBuy(int32_t turnToEnd, int32_t cardsOnDiscard) const {
  AIForumTile best = GetForumTile(ForumTileType::NoType);
  int32_t bestValue = 0;
  for (int32_t place = 0; place < PlacesCount; ++place) {
    if (cardsOnDiscard < ForumTilesSystem::GetNumberOfCardsForForumTileIndex(place)) break;
    const AIForumTile tile = GetForumTile(tileAt(place));
    const int32_t value = tile.GetGainHeuristic(turnToEnd, rules->Limits);
    if (value > bestValue) {
      bestValue = value;
      best = tile;
    }
  }
  return best;
}

void AIForumTileBank::RemoveForumTileFromBank(ForumTileType tileType) {
  for (int32_t place = 0; place < PlacesCount; ++place) {
    if (tileType == ForumTileType::NoType || tileAt(place) != tileType) continue;
    std::shift_left(showenTiles.begin() + place, showenTiles.end(), 1);
    showenTiles.back() = pivot++;
    return;
  }
}

}  // namespace game::ai
